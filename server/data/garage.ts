import { picture } from './pictures'

/** The riders' own vehicles. */
export interface Vehicle {
  id: number
  owner: string
  modelId: number
  /** 0 not certified, 1 certified, 2 under review, 3 refused. */
  status: number
  plate: string
  isMain: boolean
  /** The frame number and the photo of the licence, as the owner sent them. */
  vin?: string
  photo?: string
  /** Why it was refused. */
  prompt?: string
}

let id = 500

const vehicle = (owner: string, modelId: number, more?: Partial<Vehicle>): Vehicle => ({
  id: ++id,
  owner,
  modelId,
  status: 1,
  plate: '',
  isMain: true,
  ...more,
})

export const garage = [
  vehicle('rider', 106, { status: 0, plate: '浙A3K827', isMain: false }),
  vehicle('rider', 101, { plate: '浙A6M175' }),
  vehicle('workshop', 109, { status: 2 }),
  vehicle('weekend', 118, { status: 3, plate: '浙B0T553' }),
  vehicle('lin', 108),
  vehicle('club', 103),
  vehicle('dawn', 102),
  vehicle('longname', 114),
  vehicle('ahui', 111),
  vehicle('momo', 105),
  vehicle('daqiang', 104),
  vehicle('tiechui', 110),
  vehicle('qiqi', 122),
  vehicle('laohe', 103),
  vehicle('gaoyuan', 114),
  vehicle('saidao', 102),
  vehicle('beijixing', 106),
  vehicle('bobo', 107),
  vehicle('zhaojie', 106),
  vehicle('fugu', 109),

  // One in every state, two of one model; an electric one has a longer plate.
  vehicle('summit', 103, { id: 120_101, status: 0, plate: '浙A7T396' }),
  vehicle('summit', 106, { id: 120_102, status: 0, isMain: false }),
  vehicle('summit', 101, { id: 120_103, plate: '浙A8P021', isMain: false }),
  vehicle('summit', 101, { id: 120_104, status: 2, plate: '浙A9Q118', isMain: false }),
  vehicle('summit', 118, {
    id: 120_105,
    status: 3,
    plate: '浙B1R580',
    isMain: false,
    photo: picture('s5'),
    prompt: '行驶证照片不清晰，车架号后六位无法辨认，请在光线充足处重新拍摄后提交。',
  }),
  vehicle('summit', 107, { id: 120_106, plate: '浙AD12345', isMain: false }),
  ...Array.from({ length: 21 }, (_, i) =>
    vehicle('dealer', 101 + i, { id: 120_201 + i, isMain: i === 0 }),
  ),
  // Has none for a main one.
  vehicle('writer', 101, { id: 120_301, isMain: false }),
  vehicle('writer', 106, { id: 120_302, isMain: false }),
]

/** What is read from photos of licences, one after the other. */
export const licences = [
  { modelVin: 'LQVRL4C17R0023519', registerNumber: '浙A5H268' },
  { modelVin: 'LQVEB2D09S0100467', registerNumber: '浙AD60718' },
  { modelVin: 'LQVRL4C12T0048803', registerNumber: '' },
]
