/** Region, date of birth, serial number and check character; the server judges the rest. */
export const isIdCardNumber = (text: string) =>
  /^([1-6][1-9]|50)\d{4}(18|19|20)\d\d(0[1-9]|1[0-2])(0[1-9]|[12]\d|3[01])\d{3}[\dXx]$/.test(text)

/** Chinese characters, in parts where a name has a middle dot. */
export const isRealName = (text: string) =>
  /^[\u4e00-\u9fa5]{1,4}(·[\u4e00-\u9fa5]{1,4})*$/.test(text)
