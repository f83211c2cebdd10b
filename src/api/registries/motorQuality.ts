/*
 * Publishes, lists and follows up quality reports. pushQuality posts a QualityRecord and answers
 * its qualityId; editQuality saves nothing but reads the same record type back for a form.
 * setQualityStatusDone changes the state of a report although it is built with get.
 */
import type { ContentPage, QualityReport } from '@/types/content'
import type { Id, PageQuery, Row } from '@/types/envelope'
import type { ModelQuality, QualityContact, QualityHome, QualityRecord } from '@/types/quality'
import { get, getSigned, post, posts } from '../calls'

/**
 * setQualitySimilar joins this with the contact fields, so the report id travels in the same
 * object as the form.
 */
type Key = { qualityId: Id }

/** Quality reports. */
export const motorQuality = {
  getQualityDetail: getSigned<Key, QualityReport>('motorQuality/qualityDetailV2'),
  pushQuality: post<QualityRecord, { qualityId: number }>('motorQuality/pubQuality'),
  editQuality: get<Key, QualityRecord>('motorQuality/editQuality'),
  getQualityList: getSigned<PageQuery<Row>, ContentPage>('motorQuality/qualityListV2', posts),
  setQualityStatusDone: get<Key>('motorQuality/setQualityStatusDone', null),
  setQualitySimilar: post<Key & QualityContact>('motorQuality/setQualitySimilar', null),
  getQualityHomeDetail: get<void, QualityHome>('motorQuality/qualityHomeDetail'),
  getQualityListByModel: getSigned('motorQuality/qualityListByModelV2', null),
  getQualityModelList: get<{ brandId: Id }, ModelQuality[]>('motorQuality/qualityModelList', []),
}
