/** The riders' own vehicles. */
export interface Vehicle {
  id: number
  owner: string
  modelId: number
  /** 0 not certified, 1 certified, 2 under review, 3 refused. */
  status: number
  plate: string
  isMain: boolean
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
  vehicle('rider', 106, { status: 0, plate: '浙A3K82', isMain: false }),
  vehicle('rider', 101, { plate: '浙A6M17' }),
  vehicle('workshop', 109, { status: 2 }),
  vehicle('weekend', 118, { status: 3, plate: '浙B0T55' }),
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
]
