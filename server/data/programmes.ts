import { picture } from './pictures'

/** Series of films. */
export const programmes = [
  { id: 13, title: '车型长测', remark: '一台车骑够一万公里再说话。', image: 's4' },
  { id: 14, title: '横评室', remark: '同一条路，同一个人，换着骑。', image: 's6' },
  {
    id: 15,
    title: '装备研究所',
    remark:
      '头盔、护具、轮胎和那些说不清有没有用的小东西，我们花自己的钱买来，用坏为止，再告诉你值不值。',
    image: 'g1',
  },
  { id: 16, title: '改装车间', remark: '改之前先问一句为什么。', image: 'b1' },
  { id: 17, title: '筹备中的节目', remark: '', image: 's12' },
].map(({ image, ...programme }) => ({ ...programme, imageUrl: picture(image) }))
