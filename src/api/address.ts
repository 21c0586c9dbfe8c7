/** A province, a city or a county. */
export interface AddressRegion {
  id: number
  name: string
}

/** Where an address lies. A region that is not divided further leaves out what would follow. */
export interface AddressPlace {
  provinceId?: number
  cityId?: number
  countyId?: number
  provinceName?: string
  cityName?: string
  countyName?: string
}

/** With an `id` it changes that address. The service fills in the names of the regions. */
export interface AddressDraft extends AddressPlace {
  id?: number
  receiver: string
  phone: string
  /** Street and house. */
  addr: string
}

export interface UserAddress extends AddressDraft {
  id: number
  /** 1 for the default. */
  isDefault: number
}

export interface ParcelTrace {
  expressCompanyName?: string
  expressNo?: string
  /** The first step comes first. */
  traceInfos?: { time: string, descp: string }[]
}

export const placeText = ({ provinceName, cityName, countyName }: AddressPlace) => [provinceName, cityName, countyName].join('')

export const addressText = (address: AddressDraft) => placeText(address) + address.addr
