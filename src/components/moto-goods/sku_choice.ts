import { computed, ref, watch } from 'vue'
import { compare, product } from '@/common/texts/money'
import type { StoreSku } from '@/types/goods'
import type { GoodsStyle } from '@/types/goods_detail'

export interface SkuOptions {
  sameSpuItemList: GoodsStyle[]
  skuList: StoreSku[]
  sizeList: string[]
  /** The product comes in sizes: they are chosen here, its styles elsewhere. */
  isSizeShow: boolean
  /** Buys at once, fills the cart, or only hands the choice over. */
  openType: 'purchase' | 'addToCart' | 'selectGoods'
  /** The caller's style, by its place among the styles. */
  goodsIndex: number
  /** The size that the line of the cart has. */
  skuSize: string
}

/** The chosen style and size of a product, and their count. */
export function useSkuChoice(options: SkuOptions) {
  const selectedGoodsItemIndex = ref(0)
  const selectedSizeIndex = ref(-1)
  // Goods that are loaded anew may lack a size that came before it.
  watch(
    () => options.sizeList,
    (sizes, before) => {
      selectedSizeIndex.value = sizes.indexOf(before[selectedSizeIndex.value] ?? '')
    },
  )
  let chosenCode: string | undefined
  /** Empty while the rider types another. */
  const goodsCount = ref<number | undefined>(1)

  const headGoodsItemInfo = computed(
    (): GoodsStyle | undefined => options.sameSpuItemList[selectedGoodsItemIndex.value],
  )
  const skusOf = (item?: GoodsStyle) =>
    options.skuList.filter(({ itemCode }) => itemCode === item?.itemCode)

  /** In the order of the product's sizes; one that the style lacks has no `sku`. */
  const sizes = computed(() => {
    const skus = skusOf(headGoodsItemInfo.value)
    return options.sizeList.map((size) => ({ size, sku: skus.findLast((s) => s.size === size) }))
  })

  /** The article that would be ordered. */
  const sku = computed(() => {
    if (options.isSizeShow) return sizes.value[selectedSizeIndex.value]?.sku
    const skus = skusOf(headGoodsItemInfo.value)
    const cheapest = headGoodsItemInfo.value?.minPriceSkuCode
    return skus.find(({ skuCode }) => skuCode === cheapest) ?? skus[0]
  })

  const price = computed(() =>
    options.isSizeShow && selectedSizeIndex.value >= 0
      ? sku.value?.price
      : headGoodsItemInfo.value?.price,
  )

  function cheapestSize() {
    const priced = sizes.value.filter(({ sku }) => compare(sku?.price, 0) > 0)
    const [first] = priced.toSorted((a, b) => compare(a.sku!.price, b.sku!.price))
    return first ? sizes.value.indexOf(first) : 0
  }

  function selectStyle(index: number) {
    selectedGoodsItemIndex.value = index
    chosenCode = headGoodsItemInfo.value?.itemCode
    selectedSizeIndex.value =
      options.openType === 'selectGoods'
        ? options.sizeList.indexOf(options.skuSize)
        : cheapestSize()
  }

  return {
    selectedGoodsItemIndex,
    selectedSizeIndex,
    headGoodsItemInfo,
    goodsCount,
    sizes,
    sku,
    price,
    totalPrice: computed(() => product(price.value, goodsCount.value)),
    isSelectable: (item: GoodsStyle) => skusOf(item).length > 0,
    /** Begins with the caller's style; a product loaded anew keeps the chosen style and size. */
    init() {
      const place = options.sameSpuItemList.findIndex(({ itemCode }) => itemCode === chosenCode)
      if (place < 0 || options.openType === 'selectGoods') return selectStyle(options.goodsIndex)
      selectedGoodsItemIndex.value = place
      const hasSize = sizes.value[selectedSizeIndex.value]?.sku
      if (!hasSize) selectStyle(place)
    },
    /** Chooses another style, and one piece of it. */
    switchGoodsItem(index: number) {
      if (index === selectedGoodsItemIndex.value) return
      selectStyle(index)
      goodsCount.value = 1
    },
    selectSize(index: number) {
      if (index === selectedSizeIndex.value) return
      selectedSizeIndex.value = index
      goodsCount.value = 1
    },
  }
}
