/*
 * Binds the calls for circles, topics, posts, videos and votes to their paths. The type arguments
 * fix what goes out and comes back, and the last argument stands for data or lists that the server
 * leaves out. createTopic and pubArticleV3 have none, so a 200 without data isn't taken for a
 * created topic or post.
 */
import type { ContentCard } from '@/types/card'
import type { CircleMemberRank, CircleSquare, ModifyHome } from '@/types/circle'
import type { CirclePost, ContentPage, Topic } from '@/types/content'
import type { Id, Paged, PageQuery, Row } from '@/types/envelope'
import type { ModelCircle } from '@/types/model'
import type { PostForm } from '@/types/post'
import type { ShortVideo } from '@/types/short_video'
import type { VoteChoice } from '@/types/vote'
import { get, getPath, getSigned, post, posts, rows } from '../calls'

type ModelKey = { modelId: Id }
type Cards = Paged<ContentCard>
type Reels = Paged<ShortVideo>
/**
 * Goes with `posts`, while Cards and Reels go with `rows`: the wrong one would fill dataList and
 * leave contentList undefined.
 */
type Posts = ContentPage
type CityKey = { adcode: string }
/**
 * Row leaves the filter fields open, so the compiler won't catch a misspelt one.
 */
type Feed = PageQuery<Row>

/**
 * Many calls share `rows` and `posts`; the client clones them or adds fresh lists, so changing one
 * answer doesn't touch another.
 */
export const motorCircle = {
  getTopicList: get<TopicQuery, Paged<Topic>>('motorCircle/getTopicTagList', rows),
  createTopic: post<{ topicTagName: string; topicTagId: Id }, { topicTagId: number }>(
    'motorCircle/createTopicTag',
  ),
  getTopicTagDetails: get<{ topicTagId: Id }, Topic>('motorCircle/getTopicTagDetails'),
  getTopicTagArticleList: get<TopicPostQuery, Posts>('motorCircle/getTopicTagArticleList', posts),
  pubArticleV3: post<PostForm, { articleId: number }>('motorCircle/pubArticleV3'),
  getCircleArticle: getSigned<{ articleId: Id }, CirclePost>('motorCircle/getCircleArticleV3'),
  getCircleVideoRecommend: getSigned<Feed, Reels>('motorCircle/getCircleVideoRecommendV2', rows),
  getArticleList2circleId: getSigned<InCircle, Cards>(
    'motorCircle/getArticleList2circleIdV5',
    rows,
  ),
  getCircleArticleList: get<InCircle, Cards>('motorCircle/getCircleArticleList', rows),
  getTagListAct: get<void, Topic[]>('motorCircle/getTagListAct', []),
  toArticleVote: get<VoteChoice, VoteCounts>('motorCircle/toCircleVote', {}),
  getCircleModifyHome: getPath<void, ModifyHome>('motorCircle/circleModifyHome', {}),
  getCircleContributeRank: get<InCircle, CircleMemberRank>('motorCircle/circleContributeRank', {}),
  getModifyArticleByClass: get<Feed, Cards>('motorCircle/modifyArticleByClass', rows),
  getCircleInfoInModelDetail: get<ModelKey, ModelCircle>('motorCircle/circleInfoInModelDetail', {}),
  getSearchArticleByCircleId: get<InCircle, Cards>('search/searchArticleByCircleId', rows),
  getSameCircleArticle: get<{ articleId: Id }, Cards>('motorCircle/getSameCircleArticle', rows),
  getRecommendHotCircleVideo: getSigned<Feed, Reels>(
    'motorCircle/getRecommendHotCircleVideo',
    rows,
  ),
  getCircleSquareArticleList: getSigned<Feed, Posts>(
    'motorCircle/getCircleSquareArticleList',
    posts,
  ),
  getHotRecommendData: getSigned<CityKey, CircleSquare>('motorCircle/getHotRecommendData', {}),
}

type TopicQuery = PageQuery<{ keyword?: string; needArticle?: boolean }>
type TopicPostQuery = PageQuery<{ topicTagId: Id; select: string }>
/**
 * Four calls share this query, so a field made required here binds all of them.
 */
type InCircle = PageQuery<{
  circleId: Id
  select?: string
  order?: string
  modifyClass?: string
  keyword?: string
}>

type VoteCounts = { voteItemsCountList?: { voteItemId: number; voteItemCount: number }[] }
