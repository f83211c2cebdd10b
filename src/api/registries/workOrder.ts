import type { Id, Paged, PageQuery, Row } from '@/types/envelope'
import { getSigned } from '../calls'

/** What stores did to a vehicle. */
export const workOrder = {
  getWorkOrderInfo: getSigned<{ workOrderNumber: string }, Row>('workOrder/getWorkOrderInfo'),
  getWorkOrderRecords: getSigned<RecordQuery, Records>('workOrder/getWorkOrderRecords'),
}

type RecordQuery = PageQuery<{ motorCertId: Id }>
type Records = Paged<Row, { modelManualUrl: string; totalMileage: number }>
