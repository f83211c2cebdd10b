import { picture } from './pictures'

/** What a rider is certified as, or has applied for. */
export interface Certification {
  id: number
  /** 1 a person, 2 a firm. */
  type: number
  /** 1 certified, 2 in review, 3 refused. */
  status: number
  class: number
  name: string
  prompt?: string
  images: string[]
  license?: string
}

let id = 120_100
const certification = (type: number, status: number, more?: Partial<Certification>) => ({
  id: ++id,
  type,
  status,
  class: 2,
  name: '改装技师',
  images: [picture('s5')],
  ...more,
})

/** By openId. */
export const certifications: Record<string, Certification> = {
  rider: certification(1, 1, { class: 1, name: '优质摩托车创作者' }),
  workshop: certification(2, 1, { name: '老街机车工坊' }),
  weekend: certification(1, 2, { name: '骑行教练' }),
  summit: certification(1, 3, { prompt: '凭证照片不清晰，请重新拍摄后再次提交' }),
  dealer: certification(2, 3, {
    name: '远帆摩托杭州店',
    prompt: '营业执照已过期',
    license: picture('s6'),
  }),
}

/** Works and featured works that count for a certification, where no sample posts stand for them. */
export const works: Record<string, [published: number, featured: number]> = {
  writer: [5, 1],
  summit: [12, 2],
  weekend: [9, 1],
}

/** The one name and number that belong together; both are invented. */
export const knownIdCard = { name: '李示例', number: '110105199003070018' }
