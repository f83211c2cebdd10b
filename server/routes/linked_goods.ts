/*
 * Lists goods that go with a motorcycle model or a circle, sorted into classes. A class names the
 * beginning of the item codes that belong to it, and goodsOf turns classes into rows marked with
 * their class code. The model's page takes these rows directly and adds articles, while the two
 * shop lists go through listOf for selection, removal of duplicates and paging.
 */
import { card, published } from '../cards'
import { cutout } from '../cutouts'
import { type Call, gone, on, paged } from '../core'
import { fittingClasses, gearClasses, linkedClasses, linkedPosts } from '../data/linked_goods'
import { modelNames } from '../records'

type Classes = typeof fittingClasses

/** Goods with their class; the second version of a model takes only every other one. */
const goodsOf = ({ world, query }: Call, classes: Classes) =>
  classes.flatMap(([classCode, , begin, count]) =>
    world.goods
      .filter(({ itemCode }) => itemCode.startsWith(begin))
      .slice(count ? -count : Infinity)
      .filter((_, i) => Number(query.motorId) % 100 !== 2 || i % 2)
      .map((item) => ({ ...item, classCode })),
  )
const keysOf = (classes: Classes) =>
  classes.map(([classCode, className]) => ({ classCode, className }))

on('GET motorLib/getLinkItemByModelId', (call) => {
  const { world, viewer, query } = call
  const classes = linkedClasses[query.select] ?? []
  // One item under the class OLD, which is added to the rows but not to the class keys. For a
  // motorId ending in 02 the single row has index 0 and is filtered out, so stray can be
  // undefined.
  const [stray] = goodsOf(call, [['OLD', '', 'E', 1]])
  const posts = published(world)
    .filter(({ parts }) => parts?.length)
    .toSorted((a, b) => b.parts!.length - a.parts!.length)
  return {
    selectKey: keysOf(classes),
    dataList: {
      dataList: [...goodsOf(call, classes), ...(classes.length && stray ? [stray] : [])],
    },
    linkArticleList: posts
      .slice(0, linkedPosts[query.select] ?? 0)
      .map((post) => card(world, post, viewer)),
  }
})

function listOf(call: Call, classes: Classes) {
  const { select } = call.query
  const asked = classes.filter(([code]) => select === 'ALL' || code === select)
  // An item that falls into several classes is listed once: at its first place, but with the class
  // code of its last. The total is counted after this.
  const found = [...new Map(goodsOf(call, asked).map((item) => [item.itemCode, item])).values()]
  return {
    selectKey: keysOf(classes),
    dataList: { dataList: paged(found, call.query), total: found.length },
  }
}

on('GET motorStore/getItemListByMotor', (call) => {
  const { world, query } = call
  const { id, imageUrl } = world.models.find((m) => m.id === Number(query.modelId)) ?? gone()
  const names = modelNames(world, id)
  const answer = listOf(call, fittingClasses)
  // The key for all classes is put in front here only; the circle's list shows the classes as they
  // are.
  return {
    ...answer,
    selectKey: [{ classCode: 'ALL', className: '全部' }, ...answer.selectKey],
    motorInfo: { ...names, modelId: id, modelImage: cutout(imageUrl) },
  }
})

on('GET motorStore/getItemListByCircle', (call) => listOf(call, gearClasses))
