import { computed, nextTick, reactive, ref, watch } from 'vue'
import { $openApi } from '@/api/open_api'
import { askThen, useAction, whenConfirmed } from '@/common/asking/action'
import { useChoosePlace } from '@/common/places/choose_place'
import { awaitsKeptForm, keepForm } from '@/common/forms/kept_form'
import { doubtAbout } from '@/common/forms/leave_question'
import { findPosition } from '@/common/places/position'
import { newTries } from '@/common/asking/send_once'
import { wait } from '@/common/timing/wait'
import { loadContent } from '@/components/moto-pub/load_content'
import { tellPublishing } from '@/components/moto-pub/phone_drafts'
import { showPublished } from '@/components/moto-pub/show_published'
import { restorePictures, storedPicture } from '@/components/moto-upload/restore_pictures'
import { pictureFault } from '@/components/moto-upload/picture_fault'
import { now } from '@/platform/clock'
import type { Coordinates } from '@/platform/location'
import { emit, onBack, onReady, openFor, showModal, showToast, usePage } from '@/runtime'
import { usePublishTeam } from './publish_team'
import { useTeamDraft } from './team_drafts'
import { defaultNotice, emptyForm, faultOf, isFilled } from './team_form'

const { motorTeam, location } = $openApi

/** The name of a meeting place that has none yet. */
const unnamedPlace = '当前定位'

async function nameOfNearest({ latitude, longitude }: Coordinates) {
  const answer = await location
    .getNearbyPoiListV2({
      targetLatitude: latitude,
      targetLongitude: longitude,
      currentLatitude: latitude,
      currentLongitude: longitude,
      page: 1,
      size: 1,
    })
    .catch(() => undefined)
  return answer?.data?.[0]?.name
}

/** The drafts that are going out, also from editors that were left. */
const publishing = new Set<string>()

/** Writes a riding team, or changes the one that the page's address names. */
export function useTeamEditor() {
  const page = usePage()
  const { id, pointId, name } = page.query
  const form = reactive(emptyForm())
  if (pointId) Object.assign(form, { endLocation: { pointId }, endLocationName: name })

  let position: Coordinates | undefined
  /** The start is the phone's position, not a choice: next time that may be another town. */
  const isStartFound = ref(false)
  /** The rider's own entries. */
  const written = () =>
    isStartFound.value ? { ...form, startLocation: {}, startLocationName: '' } : { ...form }
  const hasContent = computed(() => isFilled(written()))
  /** Makes the rider's position the start, as for most rides. */
  async function meetHere() {
    position ??= await findPosition({ patience: Infinity })
    const place = id ? undefined : await findPosition({ isExact: true })
    const isChosen = Boolean(form.startLocation.longitude)
    if (!place || isChosen) return
    isStartFound.value = true
    form.startLocation = { ...place }
    form.startLocationName = unnamedPlace
    const nearest = await nameOfNearest(place)
    // Meanwhile the rider may have chosen another place.
    if (nearest && form.startLocationName === unnamedPlace) form.startLocationName = nearest
  }

  const draft = useTeamDraft(id)
  const draftKey = id ?? ''
  const publish = usePublishTeam()
  /** An old team may keep the time that it had. */
  let formerStart: unknown
  /** For a start at once the rider has ten minutes to write. */
  const isPast = () =>
    form.startTimeStamp !== formerStart && Number(form.startTimeStamp) < now() - 600_000
  /** Set once no older draft can be overwritten. */
  let keepsChanges = false
  const tries = newTries(() => keepsChanges && keep())
  const isBackFromCamera = awaitsKeptForm(page)
  keepForm(page, { form, isStartFound, tries })
  function keep() {
    const pictures = form.teamImageList.map(({ url, status }) => ({ url, status }))
    draft.write({ ...written(), teamImageList: pictures, tries })
  }
  // The app may end before the rider leaves the page.
  watch(
    () => JSON.stringify(written()),
    () => {
      if (keepsChanges) keep()
    },
  )

  /** For good: a keyboard may hand over its last word after this. */
  function dropDraft() {
    keepsChanges = false
    draft.remove()
  }

  /** Offers an older draft; answers whether it may be overwritten now. */
  async function getStoreData() {
    const stored = draft.read()
    if (!stored) return true
    const answer = await showModal({ title: '您有正在编辑的草稿，是否使用' }, page)
    // He has gone back: the draft waits for the next time, and nothing may take its place.
    if (answer === undefined) {
      page.close()
      return false
    }
    if (!answer) {
      draft.remove()
      return true
    }
    const { tries: tried, ...texts } = stored
    Object.assign(tries, tried)
    isStartFound.value = false
    Object.assign(form, texts, { teamImageList: restorePictures(stored.teamImageList) })
    if (isPast()) form.startTimeStamp = ''
    void meetHere()
    return true
  }

  async function getEditTeam() {
    const team = await loadContent(page, () => motorTeam.getEditTeam({ teamId: id! }))
    if (!team) return false
    const { startLocation, endLocation, imageUrlList, ...texts } = team
    formerStart = team.startTimeStamp
    const { latitude, longitude, poiId } = startLocation ?? {}
    Object.assign(form, texts, {
      startLocation: { latitude, longitude, poiId },
      startLocationName: startLocation?.name ?? '',
      endLocation: { pointId: endLocation?.pointId ?? 0 },
      endLocationName: endLocation?.name ?? '',
      teamImageList: (imageUrlList ?? []).map(storedPicture),
    })
    return true
  }

  onReady(async () => {
    if (publishing.has(draftKey)) {
      tellPublishing()
      return page.close()
    }
    void meetHere()
    const isLoaded = !id || (await getEditTeam())
    // The form that comes back is newer than its draft.
    const isFree = isLoaded && (isBackFromCamera || (await getStoreData()))
    // The first content of the form is no change.
    await nextTick()
    keepsChanges = isFree
  })

  const choosePlace = useChoosePlace()
  async function toLocation() {
    const place = await choosePlace()
    if (!place) return
    const { latitude, longitude, poiId } = place
    isStartFound.value = false
    form.startLocation = { latitude, longitude, poiId: poiId || undefined }
    form.startLocationName = place.name || place.address || unnamedPlace
  }
  async function selectPoint() {
    const point = await openFor('pages/moto-point/point-list', 'selectPoint', { mode: 'select' })
    if (!point) return
    form.endLocation = { pointId: point.pointId }
    form.endLocationName = point.name
  }

  let isSaved = false
  function setStorage() {
    keep()
    isSaved = true
    showToast('保存成功', { icon: 'success', duration: 1000 })
    setTimeout(() => page.close(), 1000)
  }

  async function leave() {
    const content = `${doubtAbout(page) ?? '有正在编辑的内容，'}是否保存到草稿？`
    const answer = await showModal({ title: '提示', content, confirmText: '保存' }, page)
    // He has closed the question and stays.
    if (answer === undefined) return
    if (answer) return setStorage()
    dropDraft()
    page.close()
  }
  onBack(() => {
    // While the team goes out its draft stays where it is.
    if (isSaved || onSubmit.busy || !hasContent.value) return false
    void leave()
    return true
  })

  const onSubmit = useAction(
    async (steps) => {
      const fault = faultOf(form) ?? pictureFault(form.teamImageList)
      if (fault) return showToast(fault, { mask: true })
      if (isPast()) return showToast('出发时间已过，请重新选择')
      const { teamImageList, startLocationName: _, endLocationName: __, ...team } = form

      const content = form.content || defaultNotice
      const imageUrlList = teamImageList.map(({ url }) => url!)
      publishing.add(draftKey)
      const sent = whenConfirmed(
        publish({ ...team, ...(id && { teamId: id }), content, imageUrlList, ...position }, tries),
        () => {
          dropDraft()
          if (id) emit('teamChanged', id)
        },
      ).finally(() => publishing.delete(draftKey))
      await askThen(steps, sent, async ({ teamId }) => {
        // The notice stays long enough to be read.
        await wait(1000)
        await showPublished(page, 'pages/article-detail/team-detail', teamId)
      })
    },
    { text: '发布中', whenLeft: () => '发布可能没有成功，内容还在草稿中' },
  )

  return { id, form, hasContent, toLocation, selectPoint, setStorage, onSubmit }
}
