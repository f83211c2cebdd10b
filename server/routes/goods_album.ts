/*
 * Serves the album of a style and the list of styles under one spuCode. An album page has a row
 * for each style: the one that was asked for comes first, then its siblings from stylesOf.
 */
import { on, paged } from '../core'
import { pictures } from '../data/pictures'
import { findStyle, stylesOf } from '../products'

/** Pictures of a style by their class; nobody has made any of the features. */
const byClass: Record<string, string> = {
  1: 's1 s2 s3 s4 s5 s6 s7 s8 s9',
  2: 's10 s11 s12 s13 s14 s15 s16 s17 s18 s19 s20 s21',
  3: 's22 s23',
}

on('GET motorStore/getStoreAlbum', ({ world, query }) => {
  const { itemCode, imageClass, page } = query
  const shown = findStyle(world, itemCode)
  const others = stylesOf(world, shown?.spuCode ?? '').filter((style) => style !== shown)
  // A class without pictures gives an empty text, which empties the rows below, as does an unknown
  // style.
  const names = byClass[imageClass] ?? ''
  const rows = names && shown ? [shown, ...others] : []
  // The styles share the pictures of the class, so the first of those is replaced by the style's
  // own image. That keeps the rows apart and their length the same.
  return {
    page: Number(page),
    dataList: paged(rows, query).map((style) => ({
      brandName: style.brandName,
      spuName: style.spuName,
      itemName: style.itemName,
      price: style.price,
      imageList: [style.itemImageUrl, ...pictures(names).slice(1)].map((imageUrl) => ({
        imageUrl,
        preViewImageUrl: imageUrl,
      })),
    })),
  }
})

on('GET motorStore/getItemListBySpu', ({ world, query }) => {
  // The list is sent whole, so total is simply its length.
  const styles = stylesOf(world, query.spuCode)
  return { total: styles.length, dataList: styles }
})
