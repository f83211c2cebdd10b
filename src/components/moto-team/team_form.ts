import type { PictureEntry } from '@/types/media'
import type { Position } from '@/types/place'
import type { TeamToPublish } from '@/types/riding'

/** A riding team as its organiser writes it down; kept as a draft as it stands. */
export interface TeamForm extends Omit<TeamToPublish, 'teamId' | 'imageUrlList' | keyof Position> {
  startLocationName: string
  endLocationName: string
  teamImageList: PictureEntry[]
}

export const emptyForm = (): TeamForm => ({
  title: '',
  content: '',
  startTimeStamp: '',
  startLocation: {},
  startLocationName: '',
  endLocation: { pointId: 0 },
  endLocationName: '',
  memberCount: 5,
  teamImageList: [],
})

/** The text of a team whose organiser has written none. */
export const defaultNotice = [
  '1. 确保证照齐全，车辆交强险未到期',
  '2. 出发前佩戴好安全头盔和护具',
  '3. 严谨飙车压弯超速闯红灯等危险驾驶行为',
  '4. 集合点出行攻略可在组队进群后沟通',
].join('\n')

const faults: [isWrong: (form: TeamForm) => unknown, text: string][] = [
  [({ startLocation }) => !startLocation.longitude, '请选择集合起点'],
  [({ endLocation }) => !Number(endLocation.pointId), '请选择打卡点'],
  [
    ({ startLocationName, endLocationName }) =>
      startLocationName && startLocationName === endLocationName,
    '集合点和打卡点不能是同一个',
  ],
  [({ title }) => !title, '请输入标题'],
  [({ title }) => title.length < 3, '标题的字数不能低于3个'],
  [({ startTimeStamp }) => !startTimeStamp, '请选择出发时间'],
  [({ memberCount }) => !memberCount, '请选择组队人数'],
]
/** The notice about the first fault. */
export const faultOf = (form: TeamForm) => faults.find(([isWrong]) => isWrong(form))?.[1]

export const isFilled = (form: TeamForm) =>
  Boolean(
    form.title ||
    form.content ||
    form.startTimeStamp ||
    form.startLocation.longitude ||
    Number(form.endLocation.pointId) ||
    form.teamImageList.length,
  )
