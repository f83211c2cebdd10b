import { avatar, scene } from './pictures'

export interface Rider {
  openId: string
  name: string
  avatarUrl: string
  level: number
  /** 1 a person, 2 a firm. */
  certType?: 1 | 2
  remark: string
  gender: number
  birthday: string
  city: string
  /** Logs in with this number. */
  phone?: string
  wechat?: boolean
  /** The profile has been completed. */
  complete: boolean
  /** Deleted accounts can't log in, banned ones are thrown out. */
  state?: 'deleted' | 'banned'
  interests: number[]
  background: string
  /** An editor's account, which nobody can follow. */
  staff?: boolean
}

let faces = 0

const rider = (
  openId: string,
  name: string,
  level: number,
  remark: string,
  more?: Partial<Rider>,
) => ({
  openId,
  name,
  avatarUrl: avatar((faces++ % 24) + 1),
  level,
  remark,
  gender: faces % 4 ? 1 : 2,
  birthday: `19${80 + (faces % 19)}-0${(faces % 9) + 1}-1${faces % 10}`,
  city: ['杭州市', '成都市', '昆明市', '重庆市', '西安市', '广州市'][faces % 6],
  complete: true,
  interests: [(faces % 9) + 1, ((faces + 4) % 9) + 1],
  background: scene((faces % 20) + 1),
  ...more,
})

export const riders: Rider[] = [
  // Accounts that can log in; the SMS code is always 012345.
  rider('rider', '山野老周', 5, '周末不在家，就在山里。', {
    phone: '13800000001',
    wechat: true,
    certType: 1,
    city: '杭州市',
    gender: 1,
    birthday: '1988-05-16',
    interests: [3, 1],
  }),
  rider('newcomer', '摩友8802', 0, '', {
    phone: '13800000002',
    complete: false,
    interests: [],
    avatarUrl: '',
    birthday: '',
    gender: 0,
  }),
  rider('wechat', '阿木木', 0, '', { wechat: true, complete: false, interests: [], birthday: '' }),
  rider('workshop', '老街机车工坊', 3, '改装、保养、喝茶，周一休息。', {
    phone: '13800000003',
    certType: 2,
  }),
  rider('weekend', '周末骑士小唐', 2, '上班族，一周只骑两天。', { phone: '13800000004' }),
  rider('leaver', '已注销的摩友', 1, '', { phone: '13800000005', state: 'deleted' }),
  rider('banned', '低价转让加微信', 1, '', { phone: '13800000006', state: 'banned' }),
  rider('locked', '摩友8807', 0, '', { phone: '13800000007' }),

  // The community.
  rider('lin', '林间有风', 4, '骑车、煮咖啡、拍云。', { certType: 1, gender: 2 }),
  rider('club', '云岭骑行俱乐部', 6, '每周六早上七点，北门见。', { certType: 2 }),
  rider('plain', '小白先骑慢点', 0, '', { avatarUrl: '' }),
  rider('news', '摩界早班车', 7, '每天早上一杯资讯。', { staff: true, certType: 2 }),
  rider('lab', '转速实验室', 7, '只信数据。', { staff: true, certType: 2 }),
  rider('dawn', '清晨 五点半', 3, '早起的鸟儿有弯道。'),
  rider('longname', '从漠河一路骑到三亚再慢慢骑回来的大胡子叔叔', 5, '路还长，慢慢来。'),
  rider('ahui', '阿辉爱跑山', 4, '轮胎磨得比头发快。'),
  rider('momo', '沫沫的小踏板', 2, '通勤也可以很快乐。', { gender: 2 }),
  rider('daqiang', '大强修车铺', 5, '有问题先别换件，先问问。', { certType: 1 }),
  rider('nanfeng', '南风知我意', 3, '在路上写日记。', { gender: 2 }),
  rider('luobo', '萝卜不吃兔子', 1, '刚拿本，请多关照。'),
  rider('tiechui', '铁锤先生', 4, '越野才是正经事。'),
  rider('qiqi', '柒柒骑骑', 3, '女骑，166，坐高焦虑已治愈。', { gender: 2 }),
  rider('laohe', '老何的退休生活', 6, '退休第三年，骑了九万公里。'),
  rider('yezi', '叶子不落', 2, '拍照比骑车慢。', { gender: 2 }),
  rider('xiaoman', '小满胜万全', 1, '', { gender: 2 }),
  rider('gaoyuan', '高原反应不大', 5, '西藏七进七出。', { certType: 1 }),
  rider('saidao', '弯心十二号', 5, '赛道日常客。'),
  rider('yupan', '渔盘儿', 2, '骑车只是为了去钓鱼。'),
  rider('beijixing', '北极星导航员', 4, '领队，走丢了找我。'),
  rider('shiliu', '十六吋', 1, '喜欢一切小轮子。'),
  rider('bobo', '波波不喝汽油', 3, '电摩党。'),
  rider('zhaojie', '赵姐摩旅', 5, '五十岁学车，不晚。', { gender: 2 }),
  rider('fugu', '复古是一种病', 3, '化油器爱好者。'),
  rider('kafei', '咖啡续命骑士', 2, '目的地永远是咖啡馆。'),
  rider('taotao', '涛声依旧125', 1, '省油冠军。'),
  rider('yunding', '云顶观测站', 4, '追日出的人。'),
]
