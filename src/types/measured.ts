import type { ContentCard } from './card'
import type { ModelParam } from './model'

/** One result, ready to be shown. */
export interface TestValue extends ModelParam {
  /** Told apart by it within a test. */
  type?: string | number
}

export interface ComparedModel {
  modelId: number
  brandName: string
  modelName: string
  testValue: string | number
  testValue2?: string | number
  /** The row of the model whose tests these are. */
  isCurrent: boolean
}

/** One measured test of a version. */
export interface MeasuredTest {
  testId: number
  motorId: number
  testName: string
  /** 1 acceleration, 2 braking, 3 energy use, 4 power on the wheel. */
  testClass: number
  testValueList?: TestValue[]
  /** The curve's points as JSON, or nothing. */
  dataSource?: string
  motorRankList?: ComparedModel[]
  remark?: string
  videoId?: number
  videoInfo?: { videoId: number; imageUrl: string; time: string } | null
}

export interface MeasuredVersion {
  motorTypeInfo?: { motorId: number; motorName: string }
  motorModelInfo?: {
    modelId: number
    brandName: string
    modelName: string
    /** Brand and model. */
    motorName: string
    priceStr?: string
    modelImageUrl?: string
    preViewImageUrl?: string
  }
  motorRealTestList?: MeasuredTest[]
  motorRealTestRankList?: (TestValue & { rank: string })[]
}

/** A version as the comparison of curves shows it. */
export interface VersionCurves {
  motorTypeInfo: {
    motorId: number
    brandName: string
    motorName: string
    modelName: string
    price: number
  }
  motorRealTestList?: Pick<MeasuredTest, 'dataSource' | 'testValueList'>[]
}

/** A tested model, or one of its versions. */
export interface Tested {
  brandName?: string
  modelName?: string
  motorName?: string
  preViewImageUrl?: string
  modelImageUrl?: string
  price?: number
  minPrice?: number
  testValue?: number | string
}

/** A tested version in the ranking by power. */
export interface RankedVersion {
  motorId: number
  preViewImageUrl: string
  brandName: string
  motorName: string
  price: number
  testValue: string | number
}

export interface TestCentre {
  rankList?: {
    name?: string
    testClass?: number
    list?: {
      modelId: number
      preViewImageUrl: string
      brandName: string
      modelName: string
      motorName: string
      testValue: string | number
    }[]
  }[]
  realTestModelList?: {
    motorModelInfo: {
      modelId: number
      modelImageUrl: string
      brandName: string
      modelName: string
    }
    motorRealTestValueMap?: Record<string, TestValue>
  }[]
  realTestVideos?: ContentCard[]
}
