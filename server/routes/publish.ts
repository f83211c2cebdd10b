/*
 * Publishes posts and gives them back to the editor in the form it needs. One handler both creates
 * and updates: a request with an `articleId` starts from the rider's existing post, any other from
 * a fresh article. The checks on type and pictures and the ownership lookup come before the stored
 * posts are touched, and the draft is dropped last, once the post is stored.
 */
import { voteInfo } from '../cards'
import { on, refuse } from '../core'
import { type Article, article, type Block, type Vote } from '../data/article'
import { clip } from '../data/videos'
import { nextId, type World } from '../world'
import { own, posts } from './contents'
import { dropDrafts } from './drafts'

/** Options that stay as they were keep their votes. */
function makeVote(world: World, sent: Partial<Vote> | undefined, old?: Vote): Vote | undefined {
  // An empty list means no vote, so an edit without options removes the earlier one.
  if (!sent?.voteItemList?.length) return undefined
  // An edit keeps the vote's id. Option ids follow from it by position, so the third option of
  // vote 52 is 522, while counts are carried over by text and thus follow an option that moves.
  const voteId = old?.voteId ?? nextId(world)
  return {
    voteId,
    voteTitle: sent.voteTitle ?? '',
    voteItemList: sent.voteItemList.map(({ itemText }, i) => ({
      voteItemId: voteId * 10 + i,
      itemText,
      itemCount: old?.voteItemList.find((item) => item.itemText === itemText)?.itemCount ?? 0,
    })),
  }
}

function makePlace(world: World, sent: any): Article['place'] {
  if (!sent) return undefined
  const name = sent.name || sent.address || sent.locationName
  // The order of the spread matters: a `locationId` that was sent replaces the new one, while the
  // chosen name replaces any `locationName` sent.
  return { locationId: nextId(world), ...sent, locationName: name }
}

on('POST motorCircle/pubArticleV3', (call) => {
  const { world, me, body } = call
  const blocks: Block[] = (body.contentList ?? []).filter((block: Block) => block.context)
  // Class 1 blocks make up the text and class 2 blocks are the pictures.
  const of = (kind: number) =>
    blocks.filter((b) => b.contextClass === kind).map((b) => String(b.context))
  // The type sent counts from 1, so 0 or a number past the end finds nothing and is refused.
  const type = posts[body.type - 1] ?? refuse('内容类型有误')
  const text = of(1).join('\n')
  const video = world.videos.find((v) => v.videoId === Number(body.videoId))
  if (type !== 'CIRCLE_VIDEO' && !of(2).length) refuse('请上传至少一张图片')
  // Accepts only paths from the root and http or https addresses; a picture that still has another
  // kind of address is refused.
  if ([...of(2)].some((address) => !/^(\/|https?:)/.test(address))) refuse('图片尚未上传完成')

  const old = body.articleId ? own(call, body.articleId, ...posts) : undefined
  // Later spreads win. An edit keeps id, author, time and counters from `old`, a new post gets
  // fresh ones, and the fields sent go over either.
  const post: Article = {
    ...(old ?? article(type, nextId(world), me.openId, '', '')),
    ...(!old && { at: Date.now(), views: 0, likes: 0, favors: 0, inFeed: true }),
    title: body.title ?? '',
    text,
    pictures: of(2),
    body: type === 'CIRCLE_BIG_ARTICLE' ? blocks : undefined,
    videoId: video?.videoId,
    circleId: Number(body.circleId) || undefined,
    articleClass: body.articleClass,
    topics: body.topicTagIdList?.map(Number),
    place: makePlace(world, body.location),
    vote: makeVote(world, body.voteInfo, old?.vote),
    parts: body.modifyInfo?.modifyItemList,
    modifyClass: body.modifyInfo?.modifyClass,
  }
  // Writes into the stored object so that it keeps its place in `world.articles`. Undefined values
  // are copied too, which clears a vote or place that was taken out.
  if (old) Object.assign(old, post)
  else {
    world.articles.push(post)
    world.comments.set(`${type} ${post.id}`, [])
  }
  if (body.autoJoinCircle && post.circleId) world.joined.add(`${me.openId} ${post.circleId}`)
  dropDrafts(call, [body.draftId])
  return { articleId: post.id }
})

/** A published post as its editor takes it up again. */
on('GET motorCircle/getEditCircleArticle', (call) => {
  const { world, me } = call
  const post = own(call, call.query.articleId, ...posts)
  // Only CIRCLE_BIG_ARTICLE posts store their blocks; for the others the context list is empty and
  // `content` carries the text.
  const blocks = post.body ?? []
  const video = world.videos.find(({ videoId }) => videoId === post.videoId)
  return {
    articleId: post.id,
    articleType: post.type,
    title: post.title,
    content: post.text,
    imageUrlList: post.pictures,
    articleContextList: blocks.map((block, i) => ({ ...block, contextId: i + 1, lineHeight: 23 })),
    location: post.place,
    articleClass: post.articleClass,
    topicTagList: (post.topics ?? []).flatMap(
      (id) => world.topics.find((t) => t.topicTagId === id) ?? [],
    ),
    voteInfo: voteInfo(world, post, me),
    modifyInfo: post.parts && {
      editFlag: false,
      modifyClass: post.modifyClass,
      modifyItemList: post.parts,
    },
    circleId: post.circleId,
    videoInfo: video && {
      videoId: video.videoId,
      videoUrl: clip(video),
      imageUrl: post.pictures[0],
    },
  }
})
