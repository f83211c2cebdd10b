/*
 * Covers identity checks, daily sign-in, points, levels and tasks. Verification runs on one id:
 * submitUserCertInfo answers a userCertId, which submitUserCertStatus and delUserCert then put
 * into their URLs. getUserHomeGold goes to a path under common/, the others to user/.
 */
import type { Id, Paged, PageQuery } from '@/types/envelope'
import type {
  AllLevels,
  GoldChange,
  Privilege,
  SignInPreview,
  UserCertCondition,
  UserCertForm,
  UserTask,
} from '@/types/user'
import { get, getPath, post, rows } from '../calls'

/** Verification, sign-in, points, levels and tasks. */
export const motorUser = {
  idCardNameVerify: post<{ idCardName: string; idCardNum: string }, boolean>('user/id2MetaVerify'),
  submitUserCertInfo: post<UserCertForm, { userCertId: Id }>('user/submitUserCertInfo'),
  submitUserCertStatus: getPath<Id>('user/submitUserCertStatus?userCertId={}', null),
  getUserCertCondition: getPath<Id, UserCertCondition>('user/getUserCertCondition?userCertType={}'),
  delUserCert: getPath<Id>('user/delUserCert?userCertId={}', null),
  getSingInPreviewGold: getPath<void, SignInPreview>('user/getSingInPreviewGold'),
  userSystemSingIn: getPath<void, SignIn>('user/userSystemSignIn'),
  getGoldDetailList: get<Select, GoldDetails>('user/getGoldOrExpDetailList', rows),
  getUserLevelAndPrivilege: getPath<void, UserLevel>('user/getUserLevelAndPrivilege'),
  getAllLevelPrivilege: getPath<Id, AllLevels>('user/getAllLevelPrivilege?version={}', {}),
  getTaskListBySelect: get<TaskQuery, Record<string, UserTask[]>>('user/getTaskListBySelect', {}),
  getLevelPrivileges: getPath<string, Privilege[]>('user/getLevelPrivileges?level={}', []),
  getUserHomeGold: getPath<void, HomeGold>('common/getUserHomeGold'),
}

type Select = PageQuery<{ select: string }>
/**
 * The answer is a record of task lists by string key, so a key that isn't there gives undefined,
 * not an empty list.
 */
type TaskQuery = { version: Id; select: string }
type SignIn = { signInCount: number; totalGold: number }
/**
 * One path serves both gold and experience, and either total may be missing; test the one you
 * show.
 */
type GoldDetails = Paged<GoldChange, { totalGold?: number; totalExp?: number }>

/**
 * The level is text here but a number in HomeGold. Convert before comparing, since '3' === 3 is
 * false.
 */
interface UserLevel {
  allLevelInfo?: { level: string; levelName: string }[]
  /**
   * exp and nextExp may be absent, and subtracting an absent one gives NaN.
   */
  userLevel: { level: string; exp?: number; nextExp?: number }
  userPrivilegeList?: Privilege[]
}

interface HomeGold {
  /**
   * A plain number, unlike the object of the same name in UserLevel.
   */
  userLevel: number
  gold: number
  isSignIn: boolean
}
