/*
 * Binds paths under common/ to typed request functions, built once when the module loads. The
 * notice lists are paged and take the shared rows as second argument, while plain actions such as
 * readSysNotify take null. Drafts are tied together by their id: pubDraft answers a draftId,
 * getDraftInfo reads one draft by it, and delDrafts takes an array of ids.
 */
import type { UnreadCount } from '@/types/app'
import type { MatchCard } from '@/types/chat'
import type { Id, Paged, PageQuery, Row } from '@/types/envelope'
import type { Draft, DraftRow } from '@/types/post'
import type { NotifyItem, PubStatistics } from '@/types/user'
import { delPath, get, getPath, post, rows } from '../calls'

/** Notices, unread counters, drafts and the user's settings. */
export const motorCommon = {
  getActivityNotifyList: get<PageQuery, Paged<NotifyItem>>('common/getActivityNotifyList', rows),
  getSysNotifyList: get<PageQuery, Paged<NotifyItem>>('common/getSysNotifyList', rows),
  getUnreadCount: getPath<void, UnreadCount>('common/getUnreadCount', {}),
  readSysNotify: getPath<void>('common/readSysNotify', null),
  getUserPubStatistics: getPath<void, PubStatistics>('common/getUserPubStatistics'),
  pubDraft: post<Draft, { draftId: number }>('common/pubDraft'),
  getDraftList: get<DraftQuery, { draftList?: Paged<DraftRow> }>('common/getDraftList', {}),
  delDrafts: delPath<Id[]>('common/delDrafts?draftIds={}', null),
  getDraftInfo: get<{ draftId: Id }, { draftData: string }>('common/getDraftInfo'),
  getUserCpInfo: get<Row, MatchCard | null>('common/getUserCpInfo', null),
  closeUserCp: getPath<void>('common/closeUserCp', null),
  getUserSetting: getPath<void, { motorCp: boolean }>('common/getUserSetting'),
}

/**
 * The answer nests its page under draftList, which may be missing, so test for it before reading
 * rows.
 */
type DraftQuery = PageQuery<{ articleType: string }>
