/*
 * Vehicles of all riders share world.garage, and the routes reach them through garageOf, so one
 * that belongs to someone else counts as missing. The main vehicle is a flag on the vehicle
 * itself: the first one added gets it, makeMain moves it, and deleting the main one passes it on.
 */
import { type Call, gone, on, refuse } from '../core'
import type { Vehicle } from '../data/garage'
import { frameNumber, modelNames, vehicle } from '../records'
import { nextId } from '../world'

const garageOf = ({ world, me }: Call) => world.garage.filter((v) => v.owner === me.openId)
const find = (call: Call, id: unknown) => garageOf(call).find((v) => v.id === Number(id)) ?? gone()

/**
 * Compares by identity, so main must be the stored object and not a copy. Setting the flag on all
 * of the rider's vehicles clears the old one in the same pass.
 */
function makeMain(call: Call, main?: Vehicle) {
  for (const one of garageOf(call)) one.isMain = one === main
}

on('GET user/getMotorCertList', (call) => ({
  dataList: garageOf(call)
    .slice(0, Number(call.query.size))
    .map((own) => vehicle(call.world, own)),
}))

on('GET user/getEditMotorCert', (call) => {
  const own = find(call, call.query.motorCertId)
  return {
    ...modelNames(call.world, own.modelId),
    registerImage: own.photo,
    registerNumber: own.plate,
    modelVin: frameNumber(own),
  }
})

on('POST user/addMotorCertV2', (call) => {
  const { world, me, body } = call
  if (!world.models.some(({ id }) => id === body.modelId)) refuse('该车型不存在')
  let own: Vehicle
  if (body.motorCertId) own = find(call, body.motorCertId)
  else {
    // Counted before the push below; afterwards the garage would never be empty and no first
    // vehicle would become main.
    const isMain = !garageOf(call).length
    own = { id: nextId(world), owner: me.openId, modelId: 0, status: 0, plate: '', isMain }
    world.garage.push(own)
  }
  // Adding and editing share these lines. Fields that were not sent keep their value, while an
  // empty text does replace the old one. A new photo sets status 2 and clears the prompt; without
  // one both stay as they are.
  own.modelId = body.modelId
  own.plate = body.registerNumber ?? own.plate
  own.vin = body.modelVin ?? own.vin
  if (body.registerImage)
    Object.assign(own, { photo: body.registerImage, status: 2, prompt: undefined })
  return { motorCertId: own.id }
})

on('GET user/updateMasterMotorCert', (call) => makeMain(call, find(call, call.query.motorCertId)))

on('DELETE user/deleteMotorCert', (call) => {
  const own = find(call, call.query.motorCertId)
  call.world.garage = call.world.garage.filter((v) => v !== own)
  // The garage must already be without the deleted vehicle, or it could be chosen again. With none
  // left, makeMain has nothing to do.
  if (own.isMain) makeMain(call, garageOf(call)[0])
})

on('GET common/getDrivingLicenseOcr', ({ world, me, query }) => {
  // The licence is taken from the front and put back at the end, so calls go through the list in
  // turn. Without a rider or a picture shift is not reached, and the turn is not used up.
  const licence = (me && query.imageUrl && world.licences.shift()) || refuse('未识别到行驶证', 400)
  world.licences.push(licence)
  return licence
})
