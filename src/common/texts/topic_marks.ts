/** The marks of special topics, by `topicType`, in the words of the places that show it. */
const marks: Record<number, TopicMark> = {
  2: { icon: '\ue773', color: '#e39600', short: '奖', name: '有奖', headerName: '活动' },
  3: { icon: '\ue777', color: '#ff6100', short: '热', name: '热门', headerName: '热门' },
}

interface TopicMark {
  icon: string
  color: string
  short: string
  name: string
  /** On the topic's own page. */
  headerName: string
}

export const topicMark = (topic?: { topicType?: number }) => marks[topic?.topicType ?? 0]
