/*
 * Handles quality reports on vehicles: totals by brand and model, the filtered list, the form, and
 * joining a report. Reports are ordinary articles of type QUALITY whose extra data sits in
 * `quality`. The totals count only those of status 1, whereas a new report starts at 2. A report
 * stores its model but not its brand, so grouping by brand goes through `brandOf`.
 */
import { on, refuse } from '../core'
import { type Article, article } from '../data/article'
import { emptyBrand } from '../data/brands'
import { modelNames } from '../records'
import { nextId, type World } from '../world'
import { list } from './circles'
import { own, visible } from './contents'
import { dropDrafts } from './drafts'

const reports = ({ articles }: World) =>
  articles.filter(({ type, status }) => type === 'QUALITY' && status === 1)
const counts = (of: Article[]) => ({
  reportCount: of.length,
  resolveCount: of.filter(({ solved }) => solved).length,
})
/** Older vehicles that have no page of their own. */
const others = {
  modelId: 0,
  modelName: '其他车型',
  modelImage: '',
  reportCount: 2,
  resolveCount: 1,
}

/**
 * An unknown or absent model gives undefined, so its report belongs to no brand, though it still
 * counts in the overall totals.
 */
const brandOf = (world: World, modelId?: number) =>
  world.models.find(({ id }) => id === modelId)?.brandId

on('GET motorQuality/qualityHomeDetail', ({ world }) => {
  const all = reports(world)
  const { reportCount, resolveCount } = counts(all)
  // Pairs each brand with its reports and puts the largest group first. Brands without reports
  // drop out, except the one named by `emptyBrand`. The sort is stable, so equal counts keep the
  // order of `world.brands`.
  const brands = world.brands
    .map((brand) => ({ brand, own: all.filter((a) => brandOf(world, a.modelId) === brand.id) }))
    .filter(({ brand, own }) => own.length || brand.name === emptyBrand)
    .toSorted((a, b) => b.own.length - a.own.length)
  return {
    reportCount,
    resolveCount,
    unsolvedCount: reportCount - resolveCount,
    brandQualityList: brands.map(({ brand, own }) => ({
      brandId: brand.id,
      brandName: brand.name,
      brandLogo: brand.logo,
      ...counts(own),
    })),
    hotQualityList: all
      .toSorted((a, b) => b.views - a.views)
      .slice(0, 5)
      .map(({ id, type, title, solved, views }, i) => ({
        articleId: id,
        articleType: type,
        title,
        reportStatus: i === 2 ? 3 : solved ? 1 : 2,
        browse_count: views,
      })),
  }
})

on('GET motorQuality/qualityModelList', ({ world, query }) => {
  // A missing `brandId` becomes NaN, which equals nothing, so the list is empty.
  const brandId = Number(query.brandId)
  const all = reports(world)
  const models = world.models
    .filter((model) => model.brandId === brandId)
    .map((model) => ({ model, own: all.filter(({ modelId }) => modelId === model.id) }))
    .filter(({ own }) => own.length)
  const rows = models.map(({ model, own }) => ({
    modelId: model.id,
    modelName: model.name,
    modelImage: model.imageUrl,
    ...counts(own),
  }))
  // Brand 1 also gets the fixed row for other vehicles, placed last; that row is not part of the
  // totals on the home page.
  return brandId === 1 ? [...rows, others] : rows
})

on('GET motorQuality/qualityListV2', (call) => {
  // An id that is zero, absent or not a number switches its own test off. The remaining tests must
  // all hold, and `HOT` needs more than 400 views, so exactly 400 is too few.
  const { modelId, brandId, select } = call.query
  return {
    contentList: list(
      call,
      (a) =>
        a.type === 'QUALITY' &&
        (!Number(modelId) || a.modelId === Number(modelId)) &&
        (!Number(brandId) || brandOf(call.world, a.modelId) === Number(brandId)) &&
        (select !== 'HOT' || a.views > 400) &&
        (select !== 'UNSOLVED' || !a.solved) &&
        (select !== 'RESOLVE' || a.solved),
    ),
  }
})

/**
 * Does two jobs: it supplies blank defaults for the edit form, and its keys are the fields that
 * `contactIn` requires. A key added here becomes mandatory in both forms.
 */
const noContact = { userName: '', phone: '', wxNumber: '', address: '', registerImage: '' }

on('GET motorQuality/editQuality', (call) => {
  // The stored contact is spread after the blanks, so a blank shows only where nothing was saved.
  const { id, title, text, pictures, modelId, quality } = own(call, call.query.qualityId, 'QUALITY')
  return {
    qualityId: id,
    type: 3,
    reportIssue: quality!.issue,
    reportClaim: quality!.claim,
    modelId,
    title,
    content: text,
    imageUrlList: pictures,
    ...noContact,
    ...quality!.contact,
  }
})

/** What both forms ask of a rider; the maker's people call him. */
function contactIn(body: any) {
  // Copies only the known keys and ignores whatever else the body holds. Null and undefined become
  // empty strings, which the next check refuses.
  const contact = Object.fromEntries(
    Object.keys(noContact).map((key) => [key, String(body[key] ?? '')]),
  ) as typeof noContact
  if (Object.values(contact).some((value) => !value)) refuse('请完善联系人信息')
  return contact
}

on('POST motorQuality/pubQuality', (call) => {
  const { world, me, body } = call
  if (!body.imageUrlList?.length) refuse('请上传至少一张图片')
  // Gathered before anything is stored, so a missing model or contact refuses the request without
  // leaving a half-made report. The same set serves new reports and edits.
  const changes = {
    title: String(body.title),
    text: String(body.content),
    pictures: body.imageUrlList,
    modelId: modelNames(world, Number(body.modelId)).modelId || refuse('请选择车型'),
    quality: {
      issue: Number(body.reportIssue),
      claim: Number(body.reportClaim),
      contact: contactIn(body),
    },
  }
  const old = body.qualityId ? own(call, body.qualityId, 'QUALITY') : undefined
  // The changes hold no status, so an edited report keeps the one it had.
  if (old) Object.assign(old, changes)
  const qualityId = old?.id ?? nextId(world)
  if (!old) {
    const fresh = { at: Date.now(), views: 0, likes: 0, favors: 0, status: 2 }
    const report = article('QUALITY', qualityId, me.openId, '', '')
    // Later spreads win: the starting values go over the article's defaults, and the rider's input
    // goes over both.
    world.articles.push({ ...report, ...fresh, ...changes })
    world.comments.set(`QUALITY ${qualityId}`, [])
  }
  dropDrafts(call, [body.draftId])
  return { qualityId }
})

on('POST motorQuality/setQualitySimilar', (call) => {
  const { me, body } = call
  const { quality, by } = visible(call, body.qualityId, 'QUALITY')
  // Called for its check alone; the contact it returns is not kept.
  contactIn(body)
  const joined = quality!.joined ?? []
  // Puts the array back on the report, so the first rider to join is pushed into a stored list and
  // not into a temporary one.
  quality!.joined = joined
  // Authors can't join their own report, and nobody can join twice, so `joined` holds each rider
  // at most once.
  if (by === me.openId || joined.includes(me.openId)) refuse('您已反馈过该问题', 409)
  joined.push(me.openId)
})
