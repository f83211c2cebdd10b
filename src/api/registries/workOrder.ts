/*
 * Reads one work order by its number, or the paged history of one vehicle by its motorCertId.
 */
import type { Id, Paged, PageQuery } from '@/types/envelope'
import type { WorkOrderInfo, WorkOrderRecord } from '@/types/service'
import { getSigned, rows } from '../calls'

/** What stores did to a vehicle. */
export const workOrder = {
  getWorkOrderInfo: getSigned<Key, WorkOrderInfo>('workOrder/getWorkOrderInfo'),
  getWorkOrderRecords: getSigned<RecordQuery, Records>('workOrder/getWorkOrderRecords', rows),
}

type Key = { workOrderNumber: string }
type RecordQuery = PageQuery<{ motorCertId: Id }>
/**
 * The manual's address and the mileage belong to the whole history, not to a row, and either may
 * be missing.
 */
type Records = Paged<WorkOrderRecord, { modelManualUrl?: string; totalMileage?: number }>
