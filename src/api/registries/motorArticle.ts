/*
 * Reads programmes and feeds, the feeds through signed queries. Feeds given `posts` always have a
 * contentList on success, if only an empty one; exclusiveColumn falls back to {}, so its fields
 * may be missing.
 */
import type { ContentPage, ExclusiveColumn } from '@/types/content'
import type { Id, PageQuery } from '@/types/envelope'
import type { Position } from '@/types/place'
import type { ShortVideo } from '@/types/short_video'
import { get, getPath, getSigned, posts } from '../calls'

/** Articles, programmes and the feeds of the home page. */
export const motorArticle = {
  getProgramList: getPath<void>('motorArticle/getProgramList', null),
  getgetProgramDetail: get<{ programId: Id }, ProgrammeDetail>('motorArticle/getProgramDetail'),
  articleListV6: getSigned<FeedQuery, ContentPage>('motorArticle/articleListV6', posts),
  getDataByVirtureCard: getSigned<PlaceCardQuery, ContentPage>(
    'motorArticle/getDataByVirtureCard',
    posts,
  ),
  getHomeShortVideo: getSigned<object | void, ShortVideo>('motorArticle/getHomeShortVideo'),
  exclusiveColumn: getSigned<FeedQuery, ExclusiveColumn>('motorArticle/exclusiveColumn', {}),
}

type FeedQuery = PageQuery<{ select: string; deviceId?: string }>
/**
 * Not wrapped in PageQuery as FeedQuery is, though both calls answer a ContentPage.
 */
type PlaceCardQuery = Position & { select: string; deviceId?: string }

/**
 * All fields are required, so without data the call comes back with code 0.
 */
interface ProgrammeDetail {
  title: string
  remark: string
  /** Of the last episode, as it is shown. */
  updateTimeStr: string
  /** Episodes. */
  count: number
  bgImageUrl: string
}
