/** A province, a city or a county. */
export interface AddressRegion {
  id: number
  name: string
}

/** Province, city and county of an address. Some regions are not divided into cities or counties. */
export interface AddressPlace {
  provinceId?: number
  cityId?: number
  countyId?: number
  provinceName?: string
  cityName?: string
  countyName?: string
}

/** An address to save. An `id` names the saved address to change. The service adds the names of the regions. */
export interface AddressDraft extends AddressPlace {
  id?: number
  receiver: string
  phone: string
  /** Street and house number. */
  addr: string
}

export interface UserAddress extends AddressDraft {
  id: number
  /** 1: the default address. */
  isDefault: number
}

export interface ParcelTrace {
  expressCompanyName?: string
  expressNo?: string
  /** The steps of the delivery, the first one first. */
  traceInfos?: { time: string, descp: string }[]
}

export const placeText = ({ provinceName, cityName, countyName }: AddressPlace) => [provinceName, cityName, countyName].join('')

export const addressText = (address: AddressDraft) => placeText(address) + address.addr
