/** The regions that users can choose for an exam that each province holds itself. */

export interface Region {
  /**
   * Schools take their ids from this one: schoolsOf adds 1 for the first kind of school, 2 for the
   * second and so on, so 110000 leads to 110001 up to 110004. Ids of provinces therefore have to
   * lie further apart than there are kinds of schools, and a changed id changes the ids of the
   * schools too.
   */
  id: number
  /**
   * The key for provinceByCode, so it has to be unique. Note the pair "shanxi" (山西) and "shaanxi"
   * (陕西), which differ by one letter.
   */
  areaCode: string
  /**
   * Also the beginning of school names, as in 北京 + 开放大学, and the province name that placeOf puts
   * into an order.
   */
  shortName: string
  name: string
}

/**
 * Stands outside the districts, so it gets no schools, and provinceByCode does not find its code.
 */
export const wholeCountry: Region = { id: 0, areaCode: 'quanguo2', shortName: '全国', name: '全国' }

/**
 * The order counts: the flat list of provinces, and the schools made from it, follow it.
 */
export const districts: { areaName: string, provinces: Region[] }[] = [
  {
    areaName: '华北',
    provinces: [
      { id: 110000, areaCode: 'beijing', shortName: '北京', name: '北京市' },
      { id: 120000, areaCode: 'tianjin', shortName: '天津', name: '天津市' },
      { id: 130000, areaCode: 'hebei', shortName: '河北', name: '河北省' },
      { id: 140000, areaCode: 'shanxi', shortName: '山西', name: '山西省' },
      { id: 150000, areaCode: 'neimenggu', shortName: '内蒙古', name: '内蒙古自治区' },
    ],
  },
  {
    areaName: '东北',
    provinces: [
      { id: 210000, areaCode: 'liaoning', shortName: '辽宁', name: '辽宁省' },
      { id: 220000, areaCode: 'jilin', shortName: '吉林', name: '吉林省' },
      { id: 230000, areaCode: 'heilongjiang', shortName: '黑龙江', name: '黑龙江省' },
    ],
  },
  {
    areaName: '华东',
    provinces: [
      { id: 310000, areaCode: 'shanghai', shortName: '上海', name: '上海市' },
      { id: 320000, areaCode: 'jiangsu', shortName: '江苏', name: '江苏省' },
      { id: 330000, areaCode: 'zhejiang', shortName: '浙江', name: '浙江省' },
      { id: 340000, areaCode: 'anhui', shortName: '安徽', name: '安徽省' },
      { id: 350000, areaCode: 'fujian', shortName: '福建', name: '福建省' },
      { id: 360000, areaCode: 'jiangxi', shortName: '江西', name: '江西省' },
      { id: 370000, areaCode: 'shandong', shortName: '山东', name: '山东省' },
    ],
  },
  {
    areaName: '华中',
    provinces: [
      { id: 410000, areaCode: 'henan', shortName: '河南', name: '河南省' },
      { id: 420000, areaCode: 'hubei', shortName: '湖北', name: '湖北省' },
      { id: 430000, areaCode: 'hunan', shortName: '湖南', name: '湖南省' },
    ],
  },
  {
    areaName: '华南',
    provinces: [
      { id: 440000, areaCode: 'guangdong', shortName: '广东', name: '广东省' },
      { id: 450000, areaCode: 'guangxi', shortName: '广西', name: '广西壮族自治区' },
      { id: 460000, areaCode: 'hainan', shortName: '海南', name: '海南省' },
    ],
  },
  {
    areaName: '西南',
    provinces: [
      { id: 500000, areaCode: 'chongqing', shortName: '重庆', name: '重庆市' },
      { id: 510000, areaCode: 'sichuan', shortName: '四川', name: '四川省' },
      { id: 520000, areaCode: 'guizhou', shortName: '贵州', name: '贵州省' },
      { id: 530000, areaCode: 'yunnan', shortName: '云南', name: '云南省' },
      { id: 540000, areaCode: 'xizang', shortName: '西藏', name: '西藏自治区' },
    ],
  },
  {
    areaName: '西北',
    provinces: [
      { id: 610000, areaCode: 'shaanxi', shortName: '陕西', name: '陕西省' },
      { id: 620000, areaCode: 'gansu', shortName: '甘肃', name: '甘肃省' },
      { id: 630000, areaCode: 'qinghai', shortName: '青海', name: '青海省' },
      { id: 640000, areaCode: 'ningxia', shortName: '宁夏', name: '宁夏回族自治区' },
      { id: 650000, areaCode: 'xinjiang', shortName: '新疆', name: '新疆维吾尔自治区' },
    ],
  },
]

/**
 * Flattens one level and keeps the same objects, so the 31 provinces here are those in the
 * districts, not copies.
 */
export const provinces: Region[] = districts.flatMap(district => district.provinces)

/**
 * Compares the whole code, including upper and lower case. An unknown code gives undefined, and
 * placeOf then returns no place at all.
 */
export const provinceByCode = (code: string) => provinces.find(({ areaCode }) => areaCode === code)
