import { phoneOnly } from './phone_only'

/** Opens the phone's dialler with a number in it. */
export const dial = (number: string) =>
  phoneOnly({
    name: 'dialler',
    title: `拨打 ${number}`,
    sample: {},
    async run() {
      window.open(`tel:${number.replace(/[^\d+]/g, '')}`)
      return {}
    },
  })
