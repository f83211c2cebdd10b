/*
 * Serves a model's colours, images, rider photos, films, engine sounds and manuals. modelOf
 * settles the model and versionsOf adds a place to its versions, from which colours, image counts
 * and picture choices are computed, so the same data gives the same images on repeated calls.
 * Films and sounds both pass through film, which stores a comment thread in world.comments the
 * first time one is served and counts comments from there afterwards.
 */
import { commentsOn, countComments } from '../cards'
import { cutout } from '../cutouts'
import { type Call, gone, on, paged } from '../core'
import { thread } from '../data/comments'
import {
  documentCounts,
  filmsOf,
  paints,
  paintsOf,
  photoCounts,
  photoSizes,
  pictureCounts,
  soundsOf,
} from '../data/model_media'
import { picture } from '../data/pictures'
import { author, marked, modelNames } from '../records'
import { picturesOf } from '../version_facts'
import { modelRow } from '../vehicles'

const modelOf = ({ world, query }: Call) =>
  world.models.find(({ id }) => id === Number(query.modelId)) ?? gone()

/** Versions in their place, counted from 1. */
const versionsOf = (call: Call) => {
  const { id } = modelOf(call)
  // place is the last two digits of the version id, so 10103 has place 3, and paints and image
  // counts are picked by it.
  return call.world.versions
    .filter(({ modelId }) => modelId === id)
    .map((version) => ({ ...version, place: version.id % 100 }))
}

on('GET motorLib/motorImageColorDetail', (call) => ({
  colorList: paints.map(([colorName, ...colorData], i) => ({
    colorId: i + 1,
    colorName,
    colorData,
  })),
  motorList: versionsOf(call).map((version) => ({
    motorId: version.id,
    motorName: version.name,
    price: version.price,
    saleStatus: version.saleStatus,
    typeYear: version.year,
    colorIdList: paintsOf(version.place),
  })),
}))

/** A motorcycle, then what it rides through. */
const shot = (n: number, bike = picture(`b${(n % 24) + 1}`)) =>
  n % 3 ? picture(`s${(n % 33) + 1}`) : bike

on('GET motorLib/motorImageListV2', (call) => {
  const { motorId, colorId, imageClass = '1', page = 1, size = 1000 } = call.query
  const { imageUrl: bike } = modelOf(call)
  const groups = versionsOf(call)
    .filter(({ id }) => !motorId || id === Number(motorId))
    .flatMap((version) => {
      const [own] = paintsOf(version.place)
      // A missing, zero or non-numeric colorId gives way to the version's first colour; a version
      // that lacks the asked colour is left out on the next line.
      const colour = Number(colorId) || own!
      if (!paintsOf(version.place).includes(colour)) return []
      const [colorName] = paints[colour - 1]!
      // A count of 0 in the table means the list is as long as the version's own pictures of this
      // class.
      const count = pictureCounts[(version.place + Number(imageClass)) % pictureCounts.length]!
      const shown = picturesOf(version).filter((own) => own.imageClass === Number(imageClass))
      // A name may tell the colour already.
      const motorName = version.name + (version.place % 3 ? '' : ` ${colorName}`)
      return {
        motorId: version.id,
        motorName,
        colorId: colour,
        colorName,
        price: version.price,
        motorImageList: Array.from({ length: count || shown.length }, (_, i) => {
          // Place 2 in class 1 starts at 17, which gives scenery s18, and its next number, 18,
          // divides by 3 and gives the bike; the version's own picture goes first where there is
          // one.
          const made = shot(version.place * 5 + Number(imageClass) * 7 + i, bike)
          const imageUrl = shown[i]?.imageUrl ?? made
          // Version 10102, class 1, fourth image gives 10102103; ids of neighbouring classes stay
          // apart while a list has at most 100 images.
          const imageId = version.id * 1000 + Number(imageClass) * 100 + i
          return { imageId, imageUrl, preViewImageUrl: imageUrl }
        }),
      }
    })
  return { dataList: paged(groups, { page, size }) }
})

on('GET motorLib/getCarFriendAlbum', (call) => {
  const { world, query } = call
  const { id } = modelOf(call)
  // Undefined and null differ here: an unlisted model gets 12 photos and null means no album, so
  // ?? would lose the second case.
  const total = photoCounts[id] === undefined ? 12 : photoCounts[id]
  if (total === null) return null
  const posts = world.articles.filter(({ type, status }) => type === 'CIRCLE' && status === 1)
  const photos = Array.from({ length: total }, (_, i) => {
    const [imageWidth, imageHeight] = photoSizes[i % photoSizes.length]!
    const post = posts[i % posts.length]!
    return {
      imageUrl: shot(i),
      preViewImageUrl: shot(i),
      imageWidth,
      imageHeight,
      authorInfo: i === 3 ? undefined : author(world, post.by),
      articleId: post.id,
      type: post.type,
    }
  })
  return { total, dataList: paged(photos, query) }
})

/** What films have in common; who opens one finds its comments. */
function film({ world, viewer }: Call, type: string, articleId: number, comments: number) {
  const key = `${type} ${articleId}`
  // Fills the thread once, before commentsOn counts it below, and later calls leave the stored
  // thread in place.
  if (!world.comments.has(key)) {
    const subject = { type, id: articleId, by: 'lab', at: Date.parse('2026-03-01'), comments }
    world.comments.set(key, thread(subject))
  }
  const isLike = marked(world.likes, viewer, type, articleId)
  const isFavor = marked(world.favors, viewer, type, articleId)
  return {
    articleId,
    author: author(world, 'lab', viewer),
    commentCount: countComments(commentsOn(world, type, articleId)),
    isLike,
    isFavor,
    likeCount: 8 + Number(isLike),
    favorCount: 3 + Number(isFavor),
  }
}
const videoOf = (n: number) => ({ videoId: 9002 + 2 * n, imageUrl: picture(`s${n + 3}`) })

on('GET motorLib/motorVideoManualList', (call) => {
  const { id } = modelOf(call)
  // The second film of model 101 gets id 801011; ten ids per model fit before the next model's
  // begin.
  return filmsOf(id).map(([type, title, comments], i) => ({
    ...film(call, 'MANUAL_VIDEO', 800_000 + id * 10 + i, comments),
    type,
    title,
    videoId: videoOf(i).videoId,
    videoInfo: { ...videoOf(i), time: `0${i + 1}:30` },
  }))
})

on('GET motorLib/motorEngineSound', (call) => {
  const { id } = modelOf(call)
  const rows = soundsOf(id).map(([, title, comments], i) => ({
    id: 810_000 + id * 10 + i,
    title,
    comments,
    expandVideo: { previewUrl: videoOf(i + 9).imageUrl, time: '00:30' },
  }))
  const place = rows.findIndex((row) => row.id === Number(call.query.soundId))
  // findIndex gives -1 for an absent or unknown soundId, which Math.max turns into the first
  // sound; a model without sounds ends in null.
  const shown = rows[Math.max(0, place)]
  if (!shown) return null
  return {
    ...film(call, 'ENGINE_SOUND', shown.id, shown.comments),
    articleType: 'ENGINE_SOUND',
    articleTitle: shown.title,
    videoId: videoOf(Math.max(0, place) + 9).videoId,
    time: '2026-03-01',
    videoList: rows.map(({ comments: _, ...row }) => row),
  }
})

/**
 * ?? keeps a count of 0, which makes the manual address empty and the list bare, while an unlisted
 * model has one.
 */
const documentsOf = (id: number) => documentCounts[id] ?? 1
/** The address of the second one needs care. */
const address = (n: number) => `/media/manual.pdf${n === 1 ? '?a=1&b=车主 手册' : ''}`

on('GET motorLib/getMotorModelManual', (call) => {
  const { world } = call
  const model = modelOf(call)
  const { priceStr } = modelRow(world, model)
  return {
    ...modelNames(world, model.id),
    priceStr: priceStr || '暂无报价',
    manualUrl: documentsOf(model.id) ? address(0) : '',
    preViewImageUrl: cutout(model.imageUrl),
  }
})

on('GET motorLib/getMotorModelManualList', (call) => {
  const model = modelOf(call)
  const { brandName, modelName } = modelNames(call.world, model.id)
  const rows = Array.from({ length: documentsOf(model.id) }, (_, i) => ({
    name: `${brandName} ${modelName} 车主手册`,
    desc: `${2024 - i}款 · ${80 + i * 4}页`,
    manualUrl: address(i),
  }))
  return { dataList: paged(rows, call.query) }
})
