import { picture } from './pictures'

/** What riders contributed besides articles. */
export const contributions = [
  {
    by: 'rider',
    type: 'MOTOR_MODEL',
    id: 106,
    title: '补充了山脊 450 的参数',
    imageUrl: picture('b6'),
  },
  {
    by: 'rider',
    type: 'STORE_ITEM',
    id: 16,
    itemCode: 'A0161',
    title: '推荐了复古半盔',
    imageUrl: picture('g16'),
  },
]
