/*
 * Keeps the delivery addresses of all riders in one shared list. Lookups compare the owner as well
 * as the id, so another rider's address ends in gone() like an unknown one.
 */
import { type Call, gone, on, paged, refuse } from '../core'
import { nextId } from '../world'

on('GET address/getMyAddressList', ({ world, me, query }) => ({
  dataList: paged(
    world.addresses.filter(({ owner }) => owner === me.openId),
    query,
  ),
}))

on('POST address/addOrUpdateAddress', ({ world, me, body }) => {
  const { addressId, ...changes } = body
  if (addressId) {
    const isAsked = (a: { addressId: number; owner: string }) =>
      a.addressId === Number(addressId) && a.owner === me.openId
    // Only the fields that were sent are overwritten.
    Object.assign(world.addresses.find(isAsked) ?? gone(), changes)
    return
  }
  if (!changes.consigneeName || !changes.phoneNumber || !changes.adcode) refuse('请填写完整的地址')
  const id = nextId(world)
  // The server's own fields come after the spread, so they win over any sent under the same names.
  world.addresses.unshift({ ...changes, addressId: id, owner: me.openId, isDefault: false })
  return id
})

const named = ({ world, me, query }: Call) =>
  world.addresses.find(
    (address) => address.addressId === Number(query.addressId) && address.owner === me.openId,
  ) ?? gone()

on('GET address/updateDefaultAddress', (call) => {
  const wanted = named(call)
  for (const address of call.world.addresses)
    if (address.owner === call.me.openId) address.isDefault = address === wanted
})

on('DELETE address/delAddress', (call) => {
  const { addresses } = call.world
  // named must find the address first: an index of -1 would make splice remove the last one.
  addresses.splice(addresses.indexOf(named(call)), 1)
})
