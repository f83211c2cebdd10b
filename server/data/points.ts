import { picture } from './pictures'

/** Riding points; one without a place on the map has no distance. `type` 2 is a shop, 3 a dealer. */
export const points = [
  { id: 71, name: '青石湖观景台', image: 's5', lat: 30.21, lng: 120.02 },
  { id: 72, name: '云岭垭口', image: 's8', lat: 30.45, lng: 119.6 },
  { id: 73, name: '风车山脊', image: 's7', lat: 30.6, lng: 119.81 },
  { id: 74, name: '老码头咖啡', image: 's3', lat: 30.28, lng: 120.16, type: 2 },
  { id: 75, name: '梯田一号弯', image: 's11' },
  { id: 76, name: '枫林林道入口', image: 's9', lat: 30.02, lng: 120.4 },
  { id: 77, name: '沙丘营地', image: 's10', lat: 40.1, lng: 94.6 },
  { id: 78, name: '北门机车行', image: 's31', lat: 30.271, lng: 120.151, type: 3 },
  { id: 79, name: '运河边集合点', image: 's6', lat: 30.2695, lng: 120.1485 },
  { id: 80, name: '骑士补给站', image: 's25', lat: 30.2705, lng: 120.1485, type: 2 },
].map(({ image, ...point }) => ({ ...point, imageUrl: picture(image) }))
