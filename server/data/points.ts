import { picture } from './pictures'

/** Riding points; one without a place on the map has no distance. */
export const points = [
  { id: 71, name: '青石湖观景台', image: 's5', lat: 30.21, lng: 120.02 },
  { id: 72, name: '云岭垭口', image: 's8', lat: 30.45, lng: 119.6 },
  { id: 73, name: '风车山脊', image: 's7', lat: 30.6, lng: 119.81 },
  { id: 74, name: '老码头咖啡', image: 's3', lat: 30.28, lng: 120.16 },
  { id: 75, name: '梯田一号弯', image: 's11' },
  { id: 76, name: '枫林林道入口', image: 's9', lat: 30.02, lng: 120.4 },
  { id: 77, name: '沙丘营地', image: 's10', lat: 40.1, lng: 94.6 },
].map(({ image, ...point }) => ({ ...point, imageUrl: picture(image) }))
