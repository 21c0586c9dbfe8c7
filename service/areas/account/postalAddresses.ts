import { desc, eq } from 'drizzle-orm'
import { Exam } from '@/api'
import type { AddressDraft, AddressPlace, AddressRegion, UserAddress } from '@/api/address'
import { postalProvinces, regionsIn } from '../../content/postalRegions'
import { withoutNulls } from '../../database/columns'
import type { Db } from '../../database/connection'
import { answer, refuse } from '../../http/answer'
import { checkPhone } from './smsCodes'
import type { Somebody } from './tables'
import { postalAddresses } from './tables'

const MOST_ADDRESSES = 20

const regionAmong = (regions: AddressRegion[], id?: number) =>
  regions.find(region => region.id === id) ?? (regions.length ? refuse('REGION_ERROR', '请选择完整的省、市、区') : undefined)

/** Ids and names of province, city and county. Refuses an address if a region is missing, or if the city is in another province. */
function placeOf({ provinceId, cityId, countyId }: AddressPlace) {
  const province = regionAmong(postalProvinces, provinceId)!
  const city = regionAmong(regionsIn(province.id), cityId)
  const county = city && regionAmong(regionsIn(city.id), countyId)
  return {
    provinceId: province.id,
    provinceName: province.name,
    cityId: city?.id,
    cityName: city?.name,
    countyId: county?.id,
    countyName: county?.name,
  }
}

/** All addresses of a person, the default one first. */
const addressesOf = ({ uid }: Somebody, db: Db): UserAddress[] => db.select().from(postalAddresses)
  .where(eq(postalAddresses.uid, uid))
  .orderBy(desc(postalAddresses.chosenTime), postalAddresses.id)
  .all()
  .map(withoutNulls)
  .map(({ id, receiver, phone, addr, ...place }, at) => ({ id, receiver, phone, addr, ...placeOf(place), isDefault: Number(at === 0) }))

/** Finds an address of the person, and refuses the address of another person. */
export const addressOf = (id: number, person: Somebody, db: Db): UserAddress =>
  addressesOf(person, db).find(address => address.id === id) ?? refuse('ADDRESS_ERROR', '收货地址不存在')

const rowOf = (id: number, person: Somebody, db: Db) => eq(postalAddresses.id, addressOf(id, person, db).id)

function textOf(text: string, longest: number, name: string) {
  if (!text.trim()) refuse('ADDRESS_ERROR', `请输入${name}`)
  return text.length > longest ? refuse('ADDRESS_ERROR', `${name}不能超过${longest}个字`) : text.trim()
}

function fieldsOf(draft: AddressDraft) {
  const { provinceId, cityId = null, countyId = null } = placeOf(draft)
  checkPhone(draft.phone)
  const texts = { addr: textOf(draft.addr, 100, '详细地址'), receiver: textOf(draft.receiver, 20, '联系人') }
  return { provinceId, cityId, countyId, phone: draft.phone, ...texts }
}

answer(Exam.LIST_PROVINCE, () => postalProvinces)

answer(Exam.LIST_CITY_BY_PARENT_ID, ({ parentId }) => regionsIn(parentId))

answer(Exam.LIST_ADDR, (_, { user, db }) => addressesOf(user, db))

answer(Exam.GET_ADDR, ({ id }, { user, db }) => addressOf(id, user, db))

answer(Exam.GET_DEFAULT_ADDR, (_, { user, db }) => addressesOf(user, db)[0] ?? null)

answer(Exam.SAVE_OR_UPDATE_ADDR, (draft, { user, db }) => {
  const fields = fieldsOf(draft)
  if (draft.id) db.update(postalAddresses).set(fields).where(rowOf(draft.id, user, db)).run()
  else if (addressesOf(user, db).length < MOST_ADDRESSES) db.insert(postalAddresses).values({ ...fields, uid: user.uid }).run()
  else refuse('ADDRESS_ERROR', `最多保存${MOST_ADDRESSES}个收货地址`)
})

answer(Exam.SET_DEFAULT_ADDR, ({ id }, { user, db }) => {
  db.update(postalAddresses).set({ chosenTime: Date.now() }).where(rowOf(id, user, db)).run()
})

answer(Exam.DEL_ADDR, ({ id }, { user, db }) => {
  db.delete(postalAddresses).where(rowOf(id, user, db)).run()
})
