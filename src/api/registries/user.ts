/*
 * Handles the profile, follower lists, rewards, desktop login and adding a vehicle. Most entries
 * are request functions ready to call; getCheckKeyStatus is a method because it also writes to
 * storage before it asks.
 */
import { storage } from '@/runtime'
import type { Answer, Id, Paged, PageQuery } from '@/types/envelope'
import type { FollowRow, MotorCertForm, Profile } from '@/types/user'
import { get, getPath, getSigned, post, postSigned, rows } from '../calls'

/**
 * The key is fixed in the path, so the function takes no argument.
 */
const askInitStatus = getPath<void, { initStatus: boolean }>('user/checkKeyStatus?key=INIT')

/** Profile completion, follows, rewards, login of the desktop site, garage. */
export const user = {
  /** Tells whether the profile is complete. */
  getCheckKeyStatus(): Promise<Answer<{ initStatus: boolean }>> {
    // Set before the answer arrives, so the flag stays true even when the request fails.
    storage.set('CHECK_USER_INIT', true)
    return askInitStatus()
  },
  setCompleteUserInfo: post<CompleteProfile>('user/completeUserInfo', null),
  addGold: get<{ secKey: string; select: string }>('user/addGold', null),
  getMyHeedList: getSigned<PageQuery, Paged<FollowRow>>('user/getMyHeedList', rows),
  getMyFansList: getSigned<PageQuery, Paged<FollowRow>>('user/getMyFansList', rows),
  getMyReceiveLikeList: getSigned<PageQuery, Paged<FollowRow>>('user/getMyReceiveLikeList', rows),
  scanCodeLogin: getSigned<{ qrId: string }>('user/qrCodeLoginBindUser', null),
  addMotorCertV2: postSigned<MotorCertForm, { motorCertId: number }>('user/addMotorCertV2'),
}

/**
 * Only user is required; both lists may be left out.
 */
interface CompleteProfile {
  user: Profile
  interestList?: number[]
  circleList?: Id[]
}
