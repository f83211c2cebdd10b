import type { ContentPage, QualityReport } from '@/types/content'
import type { Id, PageQuery, Row } from '@/types/envelope'
import type { ModelQuality, QualityContact, QualityHome, QualityRecord } from '@/types/quality'
import { get, getSigned, post } from '../calls'

type Key = { qualityId: Id }

/** Quality reports. */
export const motorQuality = {
  getQualityDetail: getSigned<Key, QualityReport>('motorQuality/qualityDetailV2'),
  pushQuality: post<QualityRecord, { qualityId: number }>('motorQuality/pubQuality'),
  editQuality: get<Key, QualityRecord>(
    'motorQuality/editQuality',
    { imageUrlList: [] },
    'required',
  ),
  getQualityList: getSigned<PageQuery<Row>, ContentPage>('motorQuality/qualityListV2', {
    contentList: [],
  }),
  setQualityStatusDone: get<Key>('motorQuality/setQualityStatusDone', 'optional'),
  setQualitySimilar: post<Key & QualityContact>('motorQuality/setQualitySimilar', 'optional'),
  getQualityHomeDetail: get<void, QualityHome>(
    'motorQuality/qualityHomeDetail',
    { brandQualityList: [], hotQualityList: [] },
    'required',
  ),
  getQualityListByModel: getSigned('motorQuality/qualityListByModelV2', 'optional'),
  getQualityModelList: get<{ brandId: Id }, ModelQuality[]>('motorQuality/qualityModelList', []),
}
