import type { Id } from './envelope'

interface Counted {
  reportCount: number
  resolveCount: number
}

export interface BrandQuality extends Counted {
  brandId: number
  brandName: string
  brandLogo: string
}

export interface ModelQuality extends Counted {
  /** 0 stands for all that have no page of their own. */
  modelId: number
  modelName: string
  modelImage: string
}

/** What the centre of quality reports shows above its lists. */
export interface QualityHome extends Counted {
  unsolvedCount: number
  brandQualityList?: BrandQuality[]
  hotQualityList?: {
    articleId: number
    articleType: string
    title: string
    /** 1 solved, 2 exposed. */
    reportStatus: number
    browse_count: number
  }[]
}

/** Whom the maker may call, and the proof that he owns the vehicle. */
export interface QualityContact {
  userName: string
  phone: string
  wxNumber: string
  address: string
  registerImage: string
}

/** A report as it is published, and as its author takes it up again. */
export interface QualityRecord extends QualityContact {
  /** 0 of a new one. */
  qualityId: number
  /** 3 of a new one. */
  type: number
  /** Codes of `QUALITY_ISSUES` and `QUALITY_CLAIMS`, 0 for none yet. */
  reportIssue: number
  reportClaim: number
  modelId: number
  title: string
  content: string
  imageUrlList?: string[]
  draftId?: Id | null
}
