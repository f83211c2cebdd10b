/** Where riders have goods sent. */
export interface Address {
  addressId: number
  owner: string
  consigneeName: string
  phoneNumber: string
  province: string
  city: string
  district: string
  address: string
  adcode: string
  isDefault: boolean
}

/**
 * The leading code becomes adcode, from which prepare has the freight worked out.
 */
const regions = [
  ['330106', '浙江省', '杭州市', '西湖区'],
  ['650102', '新疆维吾尔自治区', '乌鲁木齐市', '天山区'],
  ['110105', '北京市', '北京市', '朝阳区'],
]
const details = ['山前路 8 号 2 幢 301', '城西广场 A&B 座 #5 店\n请放门卫', '骑士街 66 号']

/** The default one stands on the second page. */
export const addresses = Array.from({ length: 12 }, (_, i): Address => {
  // Regions repeat every three rows and details run two ahead: i = 0 pairs 330106 with details[2],
  // i = 1 pairs 650102 with details[0]. The default, i = 10, has id 100_911.
  const [adcode, province, city, district] = regions[i % 3]
  return {
    addressId: 100_901 + i,
    owner: 'rider',
    consigneeName: ['林一', '老周', '阿木'][i % 3],
    phoneNumber: `138000000${10 + i}`,
    province,
    city,
    district,
    adcode,
    address: details[(i + 2) % 3],
    isDefault: i === 10,
  }
})
