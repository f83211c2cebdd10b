/*
 * Lists the sections that make up a point, each with its titles, icon and editor component.
 * `useCompletion` filters this list for the point's type, looks up a status for each section that
 * is left, and puts the one the rider picks into `opened`.
 */
import type { Component } from 'vue'
import PubEditPointBase from './pub-edit-point-base.vue'
import PubEditPointFacility from './pub-edit-point-facility.vue'
import PubEditPointImage from './pub-edit-point-image.vue'
import PubEditPointProject from './pub-edit-point-project.vue'
import PubEditPointShopCert from './pub-edit-point-shop-cert.vue'
import PubEditPointShopService from './pub-edit-point-shop-service.vue'
import PubEditPointSummary from './pub-edit-point-summary.vue'

/**
 * `type` has a second use: `useCompletion` looks for a kept form under it, so it must equal the
 * `status` that the editor gives to `useSection`, or the section isn't reopened.
 */
export interface PointSection {
  /** The section's field in the answer about the point's progress. */
  type: string
  title: string
  title2: string
  icon: string
  editor: Component
  /** Only shops and dealers have it. */
  isShops?: boolean
}

/**
 * The cards appear in this order, as filtering keeps it. A point of type 1 gets five of the seven,
 * without the two marked `isShops`.
 */
export const pointSections: PointSection[] = [
  {
    type: 'pointBaseStatus',
    title: '基础信息',
    title2: '地址、名称、介绍',
    icon: '\ue658',
    editor: PubEditPointBase,
  },
  {
    type: 'pointSummaryStatus',
    title: '交通信息',
    title2: '完善打卡点的交通信息、到达难度',
    icon: '\ue65b',
    editor: PubEditPointSummary,
  },
  {
    type: 'pointShopInfoStatus',
    title: '商家认证',
    title2: '认证商家可享受更多特权',
    icon: '\ue65a',
    editor: PubEditPointShopCert,
    isShops: true,
  },
  {
    type: 'pointShopServiceStatus',
    title: '商家服务',
    title2: '商家有什么服务类型、如洗车、保养、维修',
    icon: '\ue64e',
    editor: PubEditPointShopService,
    isShops: true,
  },
  {
    type: 'pointProjectStatus',
    title: '体验项目',
    title2: '可以体验活动项目',
    icon: '\ue65e',
    editor: PubEditPointProject,
  },
  {
    type: 'pointFacilityStatus',
    title: '基础设施',
    title2: '打卡点附近有哪些基础设施',
    icon: '\ue65c',
    editor: PubEditPointFacility,
  },
  {
    type: 'pointImageStatus',
    title: '相册',
    title2: '打卡点周围的照片',
    icon: '\ue659',
    editor: PubEditPointImage,
  },
]
