import { provinces } from '@/components/base/plate-keys.vue'

/** Stands for the province until one is chosen. */
export const noProvince = '省'

/** A province, a letter and five or six more; some riders' plates end in a word. */
export const isPlate = (plate: string) =>
  provinces.includes(plate[0]!) &&
  /^[A-Z][A-HJ-NP-Z\d]{4,5}[A-HJ-NP-Z\d学警领港澳]$/.test(plate.slice(1))
