/** The names of the records that the app stores, by group. A record is stored under its own name, without the group. */
export const KEYS = {
  Course: ['COURSE_CLASS', 'COMBO_CLASS', 'COURSE_SEARCH', 'COURSE_CLASS_SELECTED', 'IS_SHOW_COURSE'],
  Exam: [
    'EXAM_RULE', 'EXAM_RULE_FAST', 'EXAM_RULE_NEW', 'UNSENT_PROGRESS', 'FOLLOW_CLASS', 'Exam_Orient_STATE', 'EXAM_SUBJECT_SORT',
    'EXAM_MODELS_ICON', 'FIRSTR_USE_PER_SEARCH', 'TEST_MARK_TIP', 'EXAM_RULE_MARK_TIP', 'SYS_EXAM_LAST_SID',
    'IS_RIGHT_TIP', 'EXAM_NO_DONE_ERROR_SET', 'EXAM_PULL_DOWN_TIP', 'EXAM_TEST_SET', 'EXAM_SEARCH_KEY_LOG',
    'WRONG_TIP', 'TEST_FIRST_MATERIAL', 'UNSAVED_TEST', 'UNSENT_SCORES', 'UNSENT_DRAFTS', 'LORE_MATERIAL_STUDY',
    'MCYW_TEST_GUFEN_SUBSCRIBE', 'MCYW_TEST_RENJI_SUBSCRIBE',
  ],
  Ask: [
    'FIRSTR_USE_MEDIA', 'BAIDU_PHOTO_AUTH', 'BAIDU_SPEECH_AUTH', 'SOUTI_SIX_SEARCH_CARD', 'SOUTI_GUIDE',
    'LAST_ASKID', 'SEARCH_KEY_LOG', 'MEDIA_SHOW_FLG', 'SEARCH_INFO', 'SEARCH_IDS_LIST', 'SEARCH_KEYWORD',
    'GATH_INFO', 'SEARCH_WORDS',
  ],
  Comm: [
    'Rec_Doc_STATE', 'ACTIVITY_QUESTIONS', 'ACTIVITY_SUBMIT_TIME', 'USER_SET_LAYE', 'TEMP_ACCOUNT', 'DEVICE_INFO',
    'PUSH_CLIENT_ID', 'IS_CLOSE_WIFI_DOWN', 'HOT_RESTART', 'CHANNEL_INFO', 'FIRSTR_USE_XCX', 'QUERY_UNIVERSITY',
    'PAY_ADDRESS', 'MY_ORDER', 'INVITE_USERS', 'FROM_TYPE', 'SYS_PARAM', 'PROVINCE_TEMP', 'PAY_TIP', 'PROMOT_DATA',
    'AIMOJI_SETTING', 'AI_EXAM_ID', 'AI_DRUG_LIST', 'AI_DRUG_REMEMBER', 'AI_DRUG_HISTORY_INFO', 'COURSE_TAB_INDEX',
    'PRIVACY_SYS_PARAM', 'UNSENT_TEXTS', 'SMS_CODE_TIME',
  ],
  User: ['USER_INVITE_CODE', 'DOC_SHARE', 'CHAT_HISTORY', 'CHAT_REPEAT', 'COUPON_POP', 'PUSH_COUPON_POP'],
  Game: ['FIRSTR_USE_GAME', 'GAME_MODE', 'GAME_SOUND', 'GAME_RANK', 'GAME_SUBSCRIBE', 'GAME_AD_POP'],
} as const

type Group = keyof typeof KEYS

/** A group and a name, such as `Comm.CHANNEL_INFO`. */
export type CacheKey = { [Name in Group]: `${Name}.${(typeof KEYS)[Name][number]}` }[Group]

/** Data that one page leaves for the next. `COURSE_INFO`, the product for the checkout, has no group. */
export type PageDataKey = CacheKey | 'COURSE_INFO'

/** The name under which a record is stored; `undefined` if it is not in `KEYS`. A name without a group stays as it is. */
export function storedName(name: string): string | undefined {
  if (!name.includes('.')) return name

  const [group, key] = name.split('.')
  const keys: readonly string[] = KEYS[group as Group] ?? []
  return keys.includes(key) ? key : undefined
}
