/** What the two lists of brands differ in. */
export const vehicleKinds = {
  fuel: {
    file: 'brandList',
    /** Tells the server which models to recommend. */
    index: 2,
    bannerType: 'MOTOR_LIB',
    letters: ['选', ...'ABCDEFGHJKLMNPQRSTUVWXYZ'],
    /** The rider's own models beside the hot ones, and adverts. */
    isFull: true,
    brandQuery: {},
  },
  electric: {
    file: 'brandListEnergy',
    index: 4,
    bannerType: 'MOTOR_LIB_ELECTRIC',
    letters: undefined,
    isFull: false,
    brandQuery: { type: 'ELECTRIC' },
  },
} as const

export type VehicleKind = keyof typeof vehicleKinds
