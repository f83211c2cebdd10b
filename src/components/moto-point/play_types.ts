/**
 * Reasons to visit a point, in the order of the choice; `picture` ends the names `play_image_` and
 * `banner_image_`.
 */
export const playTypes = [
  { pointClass: 1, name: '跑山', theme: '跑山玩法', picture: 'mountain' },
  { pointClass: 2, name: '越野', theme: '越野玩法', picture: 'offroad' },
  { pointClass: 3, name: '赛道', theme: '赛道玩法', picture: 'track' },
  { pointClass: 4, name: '聚点', theme: '聚点查找', picture: 'gathering' },
  { pointClass: 5, name: '安驾', theme: '安驾练车', picture: 'safe' },
  { pointClass: 6, name: '景点', theme: '景点游览', picture: 'scenisspots' },
] as const
