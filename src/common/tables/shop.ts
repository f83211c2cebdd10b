/*
 * Supplies the shop's goods categories, store services and parcel carriers. Categories and
 * carriers are written in a short form and unfolded into records once, when the module loads; both
 * keep the order in which they are written.
 */
import { settings } from '@/settings'

/** Goods categories in menu order, with the letter that their item codes begin with. */
export const STORE_CLASS_LIST = Object.entries({
  头盔: 'A',
  骑行服: 'B',
  手套: 'C',
  鞋子: 'D',
  护具: 'E',
  骑行箱包: 'F',
  电子设备: 'G',
  保养用品: 'H',
  改装件: 'M',
  周边: 'Z',
  配件: 'X',
}).map(([name, itemCode]) => ({ name, itemCode }))

/** Services of a store. */
export const MOTO_STORE_TYPE: Record<string, string> = {
  RENTAL_MOTOR: '租车服务',
  SECOND_MOTOR: '二手车交易',
  MOTOR_CLUES: '车型线索',
  SERVICES: '维修/保养服务',
}

/**
 * Each entry is a code, a space and a name. Entries are parted by "; " or a line break, so a line
 * mustn't end in a semicolon: it would stay in the name.
 */
const companies = `
SF 顺丰快递; YTO 圆通快递; ZTO 中通快递; YUNDA 韵达快递; YDKY 韵达快运; STO 申通快递
TTKDEX 天天快递; JD 京东快递; EMS 中国邮政; DBKD 德邦快递; DBL 德邦物流; DBKY 德邦快运
SURE 速尔快运; UC 优速快递; JT 极兔速递; KYE 跨越速运; CP471906 顺心捷达; ANE56 安能物流
BESTQJT 百世快运; FW 丰网速递; YMDD 壹米滴答; JYM 加运美; ZTOKY 中通快运; CP449455 京广速递
ZJS 宅急送; FAST 快捷快递; RRS 日日顺; SNWL 苏宁快递; ZMKM 丹鸟; ZMKMKD 丹鸟快递
CP468398 圆通承诺达; GTO 国通快递; QFKD 全峰快递; XFWL 信丰物流; CP443514 百世云配
LE10032270 韵达同城; PADTF 平安达腾飞; HOAU 天地华宇; STOKY 申通快运; ZTKY 中铁物流/飞豹快递
QRT 全日通; CRE 中铁快运; LTS 联昊通; SHENGHUI 盛辉物流; HUANGMAJIA 黄马甲配送; YCT 黑猫宅急便
COE COE; AIR 亚风速递; WJ 万家物流; D4PX 递四方; SUIJIAWL 穗佳物流; SUTENG 速腾快递
ANNTO 安得智联; DISU D速; ZZJHTD 郑州建华; ZTOGJ 中通国际; JUSDA 准时达; YDGJ 韵达国际
FJGJ 泛捷国际物流; STOINTL 申通国际; GOODKUAIDI GOOD快递; EWE_GLOBAL EWE GLOBAL
GDNFCMFXWL 广东南方传媒发行物流; ESDEX 卓志速运; YTOGJ 圆通国际; STWL 速通物流; UBON 优邦速运
BSGJ 百世国际; DHL DHL全球; CN7000001011758 泰进物流; BYZH 贝业智慧物流; TTKEU 天天欧洲物流
WORLDCPS 天马物流; AOYOUZGKY 澳邮中国快运; EFS EFSPOST; AXWL 安迅物流; RUSTON 俄速通
PAKD 平安快递; TDWL_123456 腾达物流; AST 安世通; FTDKD 富腾达快递; NEDA 能达速递
YXWLJT 宇鑫物流`

/** In the order of the picker. */
export const EXPRESS_COMPANY = companies
  .trim()
  .split(/; |\n/)
  .map((company) => {
    // Splits at the first space only, and the group keeps the rest: 'EWE_GLOBAL EWE GLOBAL' gives
    // the code EWE_GLOBAL and the name EWE GLOBAL.
    const [cpCode = '', cpName = ''] = company.split(/ (.+)/)
    return { cpCode, cpName, cpLogo: `${settings.imageOrigin}/express/${cpCode}.png` }
  })
