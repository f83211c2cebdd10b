/*
 * Answers what is known of motor versions: tables of parameters and equipment, names, a detail
 * record and prices. Ids arrive as text with commas; versionsOf turns them into versions, and
 * findVersion takes the first or ends in gone. The lists params and equipment decide which entries
 * appear, while the version and its model supply the values. valuesOf builds the map of values for
 * both parameter tables.
 */
import { type Call, gone, on } from '../core'
import { equipment, params } from '../data/version_facts'
import type { Version } from '../data/versions'
import { costs, equippedWith, modelOf, paramOf, picturesOf, versionNames } from '../version_facts'
import { modelRow } from '../vehicles'
import type { World } from '../world'

/**
 * Empty pieces go before Number would make them 0: "12,,15" gives 12 and 15.
 */
const ids = (text = '') => text.split(',').filter(Boolean).map(Number)

/** In the order asked for; those that are unknown are left out. */
const versionsOf = ({ world }: Call, text?: string) =>
  ids(text).flatMap((id) => world.versions.find((version) => version.id === id) ?? [])

const findVersion = (call: Call) => versionsOf(call, call.query.motorId)[0] ?? gone()

/**
 * Without a classId no parameter is left out. The test is for undefined, so a class 0 would still
 * filter.
 */
const valuesOf = (world: World, version: Version, classId?: number) =>
  Object.fromEntries(
    params
      .filter((param) => classId === undefined || param.classId === classId)
      .map((param) => [param.key, paramOf(param, version, modelOf(world, version))]),
  )

/**
 * The name 轴距 with the unit mm becomes 轴距(mm).
 */
const titled = ({ name, unit }: { name: string; unit: string }) =>
  unit ? `${name}(${unit})` : name

on('GET motorLib/motorParamsV2', (call) => {
  const { world, query } = call
  const { modelId, motorIds, saleType } = query
  const all = world.versions.filter((version) => version.modelId === Number(modelId))
  // Only statuses that the model's versions have, with 1 before 0, so the default below is 1
  // wherever one has it.
  const statuses = [1, 0].filter((status) => all.some(({ saleStatus }) => saleStatus === status))
  // A saleType of "0" is text and therefore truthy, so it is honoured. A model without versions
  // leaves NaN to compare with, which fits nothing. Without a modelId the motorIds decide, and
  // their order stays.
  const versions = modelId
    ? all.filter(({ saleStatus }) => saleStatus === Number(saleType || statuses[0]))
    : versionsOf(call, motorIds)
  // The values and the two key maps use the same keys, by which a reader joins them. The list of
  // statuses goes out only when a modelId was given.
  return {
    motorParamsList: versions.map((version) => ({
      ...versionNames(world, version),
      motorParams: valuesOf(world, version),
      motorConfigures: Object.fromEntries(
        equipment.map((item) => [item.key, equippedWith(item, version)]),
      ),
    })),
    motorParamsKey: Object.fromEntries(
      params.map((param) => [
        param.key,
        {
          name: titled(param),
          params_class: param.classId,
          params_class_name: param.className,
        },
      ]),
    ),
    motorConfigureKey: Object.fromEntries(
      equipment.map(({ key, name, groupId, groupName }) => [
        key,
        { configureName: name, configureClass: groupId, configureClassName: groupName },
      ]),
    ),
    ...(modelId && { motorSaleStatusList: statuses }),
  }
})

const overview = (
  'engine_displacement_precise max_power max_torque fuel_tank seat_height motor_length motor_width ' +
  'motor_height wheelbase curb_weight engine_type cooling_system abs_type petrol_type'
).split(' ')

on('GET motorLib/motorParamsSimple', ({ world, query }) => {
  // The first stored version stands for the whole model.
  const version = world.versions.find(({ modelId }) => modelId === Number(query.modelId)) ?? gone()
  const model = modelOf(world, version)
  const values = valuesOf(world, version)
  // Each key of overview must exist in params, or the destructuring below fails on undefined. The
  // order of overview is kept.
  const shown = overview.map((key) => params.find((param) => param.key === key)!)
  return {
    motorModelInfo: { modelName: model.name, preViewImageUrl: model.imageUrl },
    motorParamsMap: Object.fromEntries(
      shown.map(({ key, name, unit }) => [
        key,
        { name, unit, value: key === 'petrol_type' ? '' : values[key] },
      ]),
    ),
    motorConfigure: equipment
      .filter((item) => equippedWith(item, version)?.isNormal)
      .slice(0, 11)
      .map(({ name }) => ({ configureName: name })),
  }
})

on('GET motorLib/getMotorInfoByIdList', (call) =>
  versionsOf(call, call.query.motorIdList).map((version) => versionNames(call.world, version)),
)

on('GET motorLib/getModelSimpleInfoByIds', ({ world, query }) => ({
  motorModelList: ids(query.modelIds).flatMap((id) => {
    const model = world.models.find((other) => other.id === id)
    // An unknown id is skipped, so the answer can be shorter than the list asked for.
    if (!model) return []
    // Short records call their id by another name.
    const { modelId, ...row } = modelRow(world, model)
    return { ...row, id: modelId }
  }),
}))

on('GET motorLib/motorTypeInfo', (call) => {
  const { world } = call
  const version = findVersion(call)
  const model = modelOf(world, version)
  const actions = 'motorCircle motorManual motorPriceCount motorCircleIssue'.split(' ')
  if (version.id !== 10102) actions.push('motorParams')
  // No circle gives 0, which is falsy and removes motorCircle and motorCircleIssue from
  // operateList below.
  const circleId = world.circles.find(({ modelId }) => modelId === model.id)?.id ?? 0
  // Rows whose value is falsy or "-" are left out, so a class can come back empty.
  const listed = (classId: number) =>
    params
      .filter((param) => param.classId === classId)
      .map((param) => ({
        name: param.name,
        value: paramOf(param, version, model),
        unit: param.unit,
      }))
      .filter(({ value }) => value && value !== '-')
  // Class 2 goes out as the real test and only for a tested version; class 1 gives the ordinary
  // parameters.
  return {
    ...versionNames(world, version),
    motorClass: model.modelClass,
    saleStatus: version.saleStatus,
    circleId,
    imageModalList: picturesOf(version),
    motorRealTestList: version.tested ? listed(2) : [],
    motorParams: listed(1),
    motorConfigure: [
      ...equipment
        .filter((item) => equippedWith(item, version)?.isNormal)
        .map(({ groupId, name }) => ({ configureClass: groupId, configureName: name })),
      ...(version.id === 10101 ? [{ configureClass: 9, configureName: '出厂编号牌' }] : []),
    ],
    operateList: actions
      .filter((name) => circleId || !name.startsWith('motorCircle'))
      .map((name) => ({ name })),
  }
})

on('GET motorLib/motorPriceCount', (call) => {
  const { world, query } = call
  const ofModel = world.versions.filter(({ modelId }) => modelId === Number(query.modelId))
  // A motorId decides first, then the first version with status 1, then the first of any status.
  // If a model has versions with statuses 0 and 1 in that order, the second is taken.
  const version = query.motorId
    ? findVersion(call)
    : (ofModel.find(({ saleStatus }) => saleStatus === 1) ?? ofModel[0] ?? gone())
  const { basePrice, mustPrice, mustList } = costs(version)
  return { basePrice, mustPrice, mustList, modelInfo: versionNames(world, version) }
})
