/*
 * Serves the pages for upkeep: nearby workshops with their free hours, the parts that suit a
 * model, and its service films. What a model needs comes from needsOf, and those needs both narrow
 * the parts and fill the figures shown beside them. A model id without needs is treated as
 * electric, while no id at all leaves the parts unfiltered. Free hours are worked out from the day
 * and the slot, not from bookings.
 */
import { gone, on, paged } from '../core'
import { manyProjects, serviceProjects } from '../data/service_parts'
import { picture } from '../data/pictures'
import { modelNames } from '../records'
import { needsOf, partRecord, shopRecord } from '../service'

on('GET serviceShop/getMotorShopList', ({ world, query }) => {
  const { latitude, longitude, adcode, searchKey = '' } = query
  // Dropping the pairs of zeros makes a prefix: 330000 becomes 33 and takes in the whole province,
  // 330100 becomes 3301 and takes in one city.
  const area = adcode.replace(/(00)+$/, '')
  const found = world.serviceShops.filter(
    (shop) => shop.adcode.startsWith(area) && `${shop.name}${shop.address}`.includes(searchKey),
  )
  const rows = found.map((shop) => shopRecord(shop, latitude, longitude))
  // Sorting has to come before paging, or just the rows of one page would be in order. parseFloat
  // reads the number at the start of the text, so the distances must share one unit. Without a
  // position the stored order stays.
  if (latitude) rows.sort((a, b) => parseFloat(a.distanceStr) - parseFloat(b.distanceStr))
  return { dataList: paged(rows, query) }
})

/**
 * getDay counts from Sunday as 0, so Sunday stands first.
 */
const weekdays = '日一二三四五六'
const two = (n: number) => String(n).padStart(2, '0')

on('GET serviceShop/getShopAvailableTimeList', ({ world, query }) => {
  const shop = world.serviceShops.find(({ id }) => id === Number(query.serviceShopId)) ?? gone()
  return Array.from({ length: 30 }, (_, i) => {
    const date = new Date(Date.now() + i * 86_400_000)
    const day = `${two(date.getMonth() + 1)}-${two(date.getDate())}`
    // Today and tomorrow can't be booked, and a shop marked full has no free day.
    const isFree = shop.times !== 'full' && i > 1
    const minutes = shop.times === 'own' ? '30' : '00'
    // Nine slots of an hour run from 9 to 18 o'clock, or half an hour later for a shop with times
    // of its own. On a free day every third one is taken: for i = 2 these are slots 1, 4 and 7, as
    // 1 + 2 divides by 3.
    return {
      week: i ? `周${weekdays[date.getDay()]}` : '今天',
      day,
      flag: isFree ? 1 : 0,
      periods: Array.from({ length: 9 }, (_, hour) => ({
        period: `${two(9 + hour)}:${minutes}-${two(10 + hour)}:${minutes}`,
        flag: isFree && (hour + i) % 3 > 0 ? 1 : 0,
        stamp: `${date.getFullYear()}-${day} ${two(9 + hour)}:${minutes}`,
      })),
    }
  })
})

const forEngines = ['H01', 'H02', 'H05', 'H07', 'H08']

on('GET motorStore/matchServiceProject', ({ world, query }) => {
  const modelId = Number(query.modelId ?? 0)
  const isMany = query.select === 'BRAKE' && modelId === manyProjects.modelId
  const projects = isMany ? manyProjects.projects : (serviceProjects[query.select] ?? gone())
  const needs = needsOf(world, modelId)
  // Id 0 means that no model was chosen, so missing needs don't make it electric.
  const isElectric = modelId > 0 && !needs
  const wanted = projects.flatMap(({ classCodeList }) => classCodeList)
  // Parts for engines are dropped for an electric model. Tyres must match the size of their own
  // end, read from the first preview parameter, so that parameter has to be the size. Without
  // needs no tyre is dropped.
  const goodsList = world.serviceParts.filter(
    ({ classCode, previewParamsList }) =>
      wanted.includes(classCode) &&
      !(isElectric && forEngines.includes(classCode)) &&
      !(needs && classCode === 'FRONT_TIRE' && previewParamsList[0]!.value !== needs.front) &&
      !(needs && classCode === 'REAR_TIRE' && previewParamsList[0]!.value !== needs.rear),
  )
  const param = (paramsKey: string, name: string, value: string, classCode: string, unit = '') => ({
    paramsKey,
    name,
    value,
    unit,
    classCode,
  })
  // The oil quantity gets the unit L just when its text begins with a digit, so a remark in words
  // stands without one. Selections other than MAINTENANCE and TIRE have no figures.
  const motorParamList = !needs
    ? []
    : query.select === 'MAINTENANCE'
      ? [
          param('engine_oil_mark', '机油标号', needs.mark, 'H01'),
          param(
            'engine_oil_quantity',
            '机油需求量',
            needs.oil,
            'H01',
            /^\d/.test(needs.oil) ? 'L' : '',
          ),
        ]
      : query.select === 'TIRE'
        ? [
            param('tire_size', '前轮规格', needs.front, 'FRONT_TIRE'),
            param('tire_size', '后轮规格', needs.rear, 'REAR_TIRE'),
          ]
        : []
  return {
    projectSimpleList: projects.map(({ labour: _, ...project }) => project),
    // The first of each class is the one that is offered.
    goodsList: goodsList.map((part) => partRecord(world, part)),
    motorParamList,
  }
})

on('GET motorStore/selectItemByModelId', ({ world, query }) => {
  const fit = world.serviceParts.filter(({ classCode }) => classCode === query.classCode)
  return { storeGoodsList: paged(fit, query).map((part) => partRecord(world, part)) }
})

const groups: [paramsKey: string, paramsRemark: string][] = [
  ['engine_oil_content', '容量'],
  ['engine_oil_mark', '标号'],
  ['engine_oil_base', '类型'],
]

/** Tyres of both ends have one class here. */
const classesOf = (code: string) => (code === 'M01' ? ['FRONT_TIRE', 'REAR_TIRE'] : [code])

on('POST motorStore/selectItemByParams', ({ world, query, body }) => {
  // All that is left of the body after these two keys is taken as a filter, so a new option has to
  // be named here or it would be matched against the parts.
  const { classCode, isReturnParams, ...wanted } = body as Record<string, any>
  const ofClass = world.serviceParts.filter((part) => classesOf(classCode).includes(part.classCode))
  const valuesOf = (key: string, parts = ofClass) =>
    parts.flatMap(({ previewParamsList }) =>
      previewParamsList.filter(({ paramsKey }) => paramsKey === key).map(({ value }) => value),
    )
  // A part must satisfy every key but needs just one of the values given for it. The flat call
  // accepts a single value as well as a list; an empty list matches no part.
  const fit = ofClass.filter((part) =>
    Object.entries(wanted).every(([key, values]) =>
      valuesOf(key, [part]).some((value) => [values].flat().includes(value)),
    ),
  )
  // The choices come from the whole class, not from the parts that fit, so they don't shrink as
  // the rider filters. A group without values is left out.
  const paramsList = groups
    .map(([paramsKey, paramsRemark]) => ({
      paramsKey,
      paramsRemark,
      paramsItem: [...new Set(valuesOf(paramsKey))],
    }))
    .filter(({ paramsItem }) => paramsItem.length)
  return {
    storeGoodsList: paged(fit, query).map((part) => partRecord(world, part)),
    ...(isReturnParams && {
      paramsList,
      recommendParamsKeys: ['engine_oil_content', 'engine_oil_mark'],
    }),
  }
})

/** Of the films that explain model 101, in their order; the last pair has no name. */
const videoKinds = [
  [2, 2],
  [2, 3],
  [1, 1],
  [4, 1],
  [9, 9],
]

on('GET motorLib/getMaintainVideo', ({ world, query }) => {
  const modelId = Number(query.modelId)
  // A model without needs still gets an answer, with empty oil figures and no manual.
  const needs = needsOf(world, modelId)
  const { modelName = '' } = modelNames(world, modelId) ?? {}
  // The manual is offered for odd model ids that have needs. The films are numbered in steps of
  // two, so the five entries get 9002 to 9010 and the pictures s3 to s7.
  return {
    motorParams: {
      motorName: modelName,
      motorParams: {
        engine_oil_mark: needs?.mark ?? '',
        engine_oil_quantity: needs?.oil ?? '',
      },
    },
    isManualPdf: Boolean(needs) && modelId % 2 === 1,
    relateVideoList:
      modelId === 101
        ? videoKinds.map(([videoType, classType], i) => ({
            videoType,
            classType,
            videoId: 9002 + 2 * i,
            imageUrl: picture(`s${i + 3}`),
          }))
        : [],
  }
})
