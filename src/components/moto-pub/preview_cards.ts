/*
 * Builds the cards that show a rider how the post will look in the feeds, among three fixed
 * samples. Both exported functions start from `ownCard` and add the picture fields of their
 * layout. The two-column one is asynchronous because it loads the first picture to learn its size.
 */
import { storage, system } from '@/runtime'
import { settings } from '@/settings'
import type { ContentCard } from '@/types/card'

export type PreviewCard = Pick<ContentCard, 'id' | 'type' | 'title'> & Partial<ContentCard>

/**
 * Each entry keeps the common card apart from its two image paths, since each layout puts a
 * different one into a different field. Ids start at 1 because the rider's own card has 0.
 */
const samples = [
  {
    title: '封面图片主题突出避免杂乱，建议1:1 2:3 4:3比例',
    name: 'Quorvel小助手',
    picture: 'photo_image_cover',
  },
  {
    title: '标题突出重点内容，最好控制在30个字以内',
    name: 'Quorvel',
    picture: 'photo_image_title',
  },
  {
    title: '分享真实的生活片段和机车生活的态度',
    name: 'Quorvel',
    picture: 'photo_image_content',
  },
].map(({ title, name, picture }, index) => ({
  small: `/static/image/${picture}2.png`,
  large: `/static/image/${picture}.png`,
  card: {
    id: index + 1,
    type: 'CIRCLE',
    title,
    authorInfo: { openId: '', name, avatarUrl: settings.assistantAvatar },
    browseCount: 99,
  },
}))

interface Written {
  title: string
  type: string
  images: string[]
}

/**
 * Works without a stored user, too: the name is then empty. An empty avatar address also falls
 * back to the logo.
 */
function ownCard({ title, type }: Written): PreviewCard {
  const { nickName = '', avatarUrl = '' } = storage.get('userInfo') ?? {}
  return {
    id: 0,
    type,
    title: title || '暂未填写标题',
    authorInfo: { openId: '', name: nickName, avatarUrl: avatarUrl || '/static/image/logo.png' },
  }
}

/**
 * The natural size is read only after `decode` has resolved. It rejects for a picture that can't
 * be loaded, which the caller has to catch.
 */
async function measure(src: string) {
  const image = new Image()
  image.src = src
  await image.decode()
  return { singleImageWidth: image.naturalWidth, singleImageHeight: image.naturalHeight }
}

async function ownPicturedCard(post: Written): Promise<PreviewCard> {
  const card = ownCard(post)
  const [singleImage] = post.images
  // The mark of a long post stands on its picture only.
  if (!singleImage) return { ...card, type: 'CIRCLE' }
  const size = await measure(singleImage).catch(() => undefined)
  // Without a size the card still shows the picture, through the field that the samples use.
  if (!size) return { ...card, singleImageUrls: singleImage }
  return { ...card, expandCircleArticle: { singleImage, ...size } }
}

/** The post among the samples, as the feeds in two columns show it. */
export async function waterfallCards(post: Written): Promise<PreviewCard[]> {
  const cards: PreviewCard[] = samples.map(({ card, large }) => ({
    ...card,
    singleImageUrls: large,
  }))
  // Nothing is removed: the own card becomes the first of four on iOS and the second elsewhere.
  return cards.toSpliced(system.platform === 'ios' ? 0 : 1, 0, await ownPicturedCard(post))
}

/** The post among the samples, as the feeds in one column show it; only with pictures. */
export function listCards(post: Written): PreviewCard[] {
  const cards = samples.map(({ card, small }) => ({
    ...card,
    previewImageUrls: [small, small, small],
  }))
  const { images } = post
  // With pictures the own card leads the list; without them only the three samples remain.
  return images.length ? [{ ...ownCard(post), previewImageUrls: images }, ...cards] : cards
}
