import { picture } from './pictures'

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
  interests: number[]
  background: string
  province: string
  fans: number
  /** An editor's account, which nobody can follow. */
  staff?: boolean

  /** Logs in with this number. */
  phone?: string
  wechat?: boolean
  realName?: boolean
  /** The profile has been completed. */
  complete: boolean
  /** Deleted accounts can't log in, banned ones are thrown out. */
  state?: 'deleted' | 'banned'
  /** Points, and whether today's were collected. */
  gold: number
  signedIn?: boolean
  /** Days signed in a row. */
  streak?: number
  /** Other riders may be matched with him. */
  matching: boolean
  /** Matches left today; 2 when he has had none. */
  matches?: number
  /** Has taken his position off the map. */
  hidden?: boolean
}

const provinces = ['浙江', '四川', '云南', '重庆', '陕西', '广东', '湖南', '江苏']
const women = ['a2', 'a4', 'a6', 'a9', 'a13']
let count = 0
const laohe = Array.from({ length: 20 }, (_, i) => `第 ${i + 1} 站，骑了九万公里。`).join('\n')

const rider = (
  openId: string,
  name: string,
  face: string,
  level: number,
  remark: string,
  more?: Partial<Rider>,
): Rider => ({
  openId,
  name,
  avatarUrl: face && picture(face),
  level,
  remark,
  gender: women.includes(face) ? 2 : 1,
  birthday: `${1975 + (++count % 25)}-0${1 + (count % 9)}-1${count % 10}`,
  interests: [1 + (count % 9), 1 + ((count + 4) % 9)],
  background: picture(`s${1 + (count % 14)}`),
  province: provinces[count % provinces.length],
  fans: (count * 211) % 950,
  complete: true,
  gold: 60 + count * 15,
  matching: true,
  ...more,
})

/** Somebody who has just arrived. */
const blank = { complete: false, interests: [], birthday: '', gender: 0, gold: 0, fans: 0 }

export const riders = [
  // Accounts that can log in; the SMS code is always 012345.
  rider('rider', '山野老周', 'a1', 5, '周末不在家，就在山里。', {
    phone: '13800000001',
    wechat: true,
    realName: true,
    certType: 1,
    birthday: '1988-05-16',
    interests: [3, 1],
    province: '浙江',
    gold: 2680,
    streak: 3,
  }),
  rider('newcomer', '摩友8802', '', 0, '', { phone: '13800000002', ...blank }),
  rider('wechat', '阿木木', 'a10', 0, '', { wechat: true, ...blank }),
  rider('workshop', '老街机车工坊', 'a8', 3, '改装、保养、喝茶，周一休息。', {
    phone: '13800000003',
    certType: 2,
    signedIn: true,
    streak: 12,
  }),
  rider('weekend', '周末骑士小唐', 'a15', 2, '上班族，一周只骑两天。', { phone: '13800000004' }),
  rider('leaver', '已注销的摩友', '', 1, '', { phone: '13800000005', state: 'deleted' }),
  rider('banned', '低价转让看签名', '', 1, '', { phone: '13800000006', state: 'banned' }),

  // The community.
  rider('lin', '林间有风', 'a4', 4, '骑车、煮咖啡、拍云。', { certType: 1, fans: 1199 }),
  rider('club', '云岭骑行俱乐部', 'a12', 6, '每周六早上七点，北门见。', {
    certType: 2,
    fans: 12_345,
  }),
  rider('plain', '小白先骑慢点', '', 0, '', { gender: 0 }),
  rider('news', '摩界早班车', 'a7', 7, '每天早上一杯资讯。', { staff: true, certType: 2 }),
  rider('lab', '转速实验室', 'a3', 7, '只信数据。', { staff: true, certType: 2 }),
  rider('dawn', '清晨 五点半', 'a16', 3, '早起的鸟儿有弯道。'),
  rider('longname', '从漠河一路骑到三亚再慢慢骑回来的大胡子叔叔', 'a5', 5, '路还长，慢慢来。'),
  rider('ahui', '阿辉爱跑山', 'a14', 4, '轮胎磨得比头发快。'),
  rider('momo', '沫沫的小踏板', 'a9', 2, '通勤也可以很快乐。'),
  rider('daqiang', '大强修车铺', 'a8', 5, '有问题先别换件，先问问。', { certType: 1 }),
  rider('nanfeng', '南风知我意', 'a13', 3, '在路上写日记。'),
  rider('luobo', '萝卜不吃兔子', 'a10', 1, '刚拿本，请多关照。'),
  rider('tiechui', '铁锤先生', 'a3', 4, '越野才是正经事。'),
  rider('qiqi', '柒柒骑骑', 'a2', 3, '身高一六六，坐高焦虑已治愈。'),
  rider('laohe', '老何的退休生活', 'a11', 6, laohe),
  rider('yezi', '叶子不落', 'a6', 2, '拍照比骑车慢。'),
  rider('xiaoman', '小满胜万全', 'a9', 1, ''),
  rider(
    'gaoyuan',
    '高原反应不大',
    'a5',
    5,
    '西藏七进七出。\n每年夏天带队走一次 318，\n出发前一个月在圈子里招人，\n新手也欢迎。',
    { certType: 1 },
  ),
  rider('saidao', '弯心十二号', 'a12', 5, '赛道日常客。'),
  rider('yupan', '渔盘儿', 'a8', 2, '骑车只是为了去钓鱼。'),
  rider('beijixing', '北极星导航员', 'a7', 4, '领队，走丢了找我。'),
  rider('shiliu', '十六吋', 'a15', 1, '喜欢一切小轮子。'),
  rider('bobo', '波波不喝汽油', 'a10', 3, '电摩党。'),
  rider('zhaojie', '赵姐摩旅', 'a13', 5, '五十岁学车，不晚。'),
  rider('fugu', '复古是一种病', 'a16', 3, '化油器爱好者。'),
  rider('kafei', '咖啡续命骑士', 'a14', 2, '目的地永远是咖啡馆。'),
  rider('taotao', '涛声依旧125', 'a1', 1, '省油冠军。'),
  rider('yunding', '云顶观测站', 'a3', 4, '追日出的人。'),

  // The shop's own account in the chats.
  rider('@customer_service_account', 'Quorvel 客服', 'a7', 0, '每天 9:00 至 21:00 在线。', {
    staff: true,
    matching: false,
  }),

  // More accounts, for levels and certifications.
  rider('summit', '山顶见', 'a5', 7, '把每座山都骑一遍。', {
    phone: '13800120001',
    realName: true,
  }),
  rider('dealer', '远帆摩托杭州店', 'a12', 3, '', { phone: '13800120002', realName: true }),
  rider('writer', '林间有风', 'a6', 2, '', { phone: '13800120003', realName: true, province: '' }),
]
