/** The differences between the two lists of brands. */
export const vehicleKinds = {
  fuel: {
    file: 'brandList',
    /** The server's number for the models that it recommends. */
    recommended: 2,
    bannerType: 'MOTOR_LIB',
    letters: ['选', ...'ABCDEFGHJKLMNPQRSTUVWXYZ'],
    /** Favourites and seen models beside the hot ones. */
    hasOwnModels: true,
    hasAdverts: true,
    brandQuery: {},
  },
  electric: {
    file: 'brandListEnergy',
    recommended: 4,
    bannerType: 'MOTOR_LIB_ELECTRIC',
    letters: undefined,
    hasOwnModels: false,
    hasAdverts: false,
    brandQuery: { type: 'ELECTRIC' },
  },
} as const

export type VehicleKind = keyof typeof vehicleKinds
