import type { SceneOffer } from './coupon'
import type { DateTimeObject, Flag, PageQuery } from './endpoint'
import { endpoint, listEndpoint, pagedEndpoint } from './endpoint'
import type { Correction, ReportTicket } from './kept'
import type { StudentAuthStatus } from './students'
import type { InvitationInfo, InvitationQrCode, InvitationQuery, ParsedInvitation } from './promotion'

export interface AccountLogin {
  username: string
  password: string
}

/** Proof that a person sends the request: the characters in a picture that the service has drawn. */
export interface CaptchaAnswer {
  captchaToken: string
  inputCode: string
}

export interface Captcha {
  captchaToken: string
  /** A data URL with "BASE64" in capital letters, which browsers can't read. */
  imageBase64: string
}

export interface PasswordLogin extends AccountLogin, Partial<CaptchaAnswer> {
  isAiCard?: number
  /** Whether the app can show a captcha. */
  openCaptcha?: true
}

/** The logged-in user. Every way to log in ends with this record. */
export interface LoginRecord {
  userId: number
  userName: string
  token: string
  oldUserId?: number
  isStudent?: boolean
  /** 1: no phone is bound yet; 2: verified. */
  bindPhoneState?: number
}

/** Number of pictures that users can choose from. The first one is "/avatar/0.png". */
export const STOCK_AVATARS = 30

export interface Account {
  uid: number
  userName: string
  phone?: string
  headImg?: string
  extendMap?: { oldUserId?: number }
}

/** A question bank that the user has bought: of a subject, or of a whole exam. */
export interface OwnedBank {
  tclassId: number
  /** The ids from the category down. The path of an exam, such as "-10-101-", has four parts when it is split at "-". */
  tclassPath: string
  endTime?: DateTimeObject
}

/** Tells the service, at a login, through which promotion the user came. */
export interface Promotion {
  workerId: number
  pageFrom: string
}

export interface GuestLogin extends Promotion {
  timestamp: number
  tclassId: number
}

/** The account that the service makes for a guest. Only this reply contains the password. */
export interface GuestAccount extends LoginRecord {
  password: string
}

export interface WeChatCheck {
  code: string
  loginIfHasAuth: boolean
  oauthType: string
  saveWxInfo?: true
}

export interface WeChatLogin extends Promotion {
  code: string
  tclassId: number
  isAiCard: number
  oauthType: string
}

export interface PhoneLogin extends Promotion {
  uniAppId: string
  openid: string
  accessToken: string
  tclassId: number
}

/** Asks for a code by SMS. "register" needs a captcha; "bind" needs a login, or an account that was found. */
export interface SmsQuestion extends Partial<CaptchaAnswer> {
  module: 'register' | 'retrievePassword' | 'bind'
  phone: string
  /** The token of the account that was found. */
  retrieveToken?: string
  openCaptcha?: true
}

/** Proof that a phone belongs to the user: the code that was sent to it. */
export interface PhoneProof {
  phone: string
  smsVerifCode: string
}

export interface Registration extends PhoneProof, Promotion {
  password: string
  tclassId: number
}

export interface NewAccount extends LoginRecord {
  registerGift?: boolean
  /** The gifts, joined by ",". */
  registerGiftDesp?: string
}

/** Proof that an account belongs to the user: two numbers on the bill of one of its payments. */
export interface PaymentProof {
  /** The merchant's order number. */
  orderId: string
  /** The last six characters of the transaction number. */
  transId: string
}

export interface FoundAccount {
  username: string
  /** Allows the app, for a short time, to set a new password. */
  retrieveToken: string
  /** The phone number, with stars in the middle. */
  phone?: string
}

export interface AppMessage {
  id: number
  /** "sys": messages of the system. */
  msgGroup: string
  /** HTML. */
  content: string
  createTime: DateTimeObject
  isRead: Flag
  clickUri?: string
}

/** Both by group: the latest message, and the number of unread messages. */
export interface MessageGroups {
  lastMsgMap?: Record<string, AppMessage>
  noReadMap?: Record<string, number | string>
}

/** Account, login and WeChat authorisation, student certification, app messages, coupons, invitations, promotion channel. */
export const User = {
  CORRECTION_TICKET: endpoint<{ questionId: number }, ReportTicket>('ask/user/correctionTicket'),
  CORRECTION_LIST: pagedEndpoint<PageQuery, Correction>('ask/user/correctionList'),
  CHANGE_PASSWORD: endpoint<{ password: string, newPassword: string }>('user/center/changePassword'),
  LOGIN: endpoint<PasswordLogin, LoginRecord>('user/center/login'),
  PRE_LOGIN: endpoint<{ openCaptcha: true }, { inputCaptcha: boolean }>('user/center/preLogin'),
  LOGOUT: endpoint('user/center/logout'),
  REGISTER: endpoint<Registration, NewAccount>('user/center/register'),
  REMOVE_SELF: endpoint('user/center/removeSelf'),
  USER_HAS_PASS: endpoint<Record<string, never>, { has: boolean }>('user/center/userHasPassword'),
  SETPASSWORD: endpoint<{ password: string }>('user/center/setPassword'),
  RETRIEVE_ACCOUNT: endpoint('user/center/retrieveAccount'),
  RETRIEVE_PASSWORD: endpoint<PhoneProof & { newPassword: string }>('user/center/retrievePassword'),
  SEND_ACCOUNT: endpoint<PhoneProof & { password: string }>('user/center/sendUserAccountInfo'),
  USERHAS_PHONE: endpoint<Record<string, never>, { hasPhone: boolean, phone?: string }>('user/center/userHasPhone'),
  GET_SMSVERIF_CODE: endpoint<SmsQuestion, unknown>('user/common/getSmsVerifCode'),
  GET_USER_INFO: endpoint<Record<string, never>, Account>('user/center/getUserInfo'),
  RETRIEVE_ACCOUNT_STEP1: endpoint<PaymentProof, FoundAccount>('user/center/retrieveAccountStep1'),
  RETRIEVE_ACCOUNT_STEP2: endpoint<{ retrieveToken: string, password: string }>('user/center/retrieveAccountStep2'),
  BIND_PHONE: endpoint<PhoneProof>('user/center/bindPhone'),
  WX_LOGIN: endpoint<WeChatLogin, string>('oauth/login'),
  AREA_LIST: listEndpoint<Record<string, never>, OwnedBank>('exam/user/areaList'),
  USER_TCLASS_NAMES_BY_AREA_IDS: listEndpoint<{ areaIds: string }, string>('exam/user/userTclassNamesByAreaIds'),
  USER_IS_STUDENT: endpoint<Record<string, never>, Flag>('user/userIsStudent'),
  QUERY_STUDENT_AUTH_STATUS: endpoint<Record<string, never>, StudentAuthStatus>('/user/queryStudentAuthStatus'),
  SUBMIT_STUDENT_CERT: endpoint<{ linkAddress: string }>('user/submitStudentCert'),
  /** Above 0: nothing was redeemed yet, because the code needs a subject. */
  REDEEM_CD_KEY: endpoint<{ code: string, tclassId?: number }, number>('user/redeemCdkey'),
  /** Returns the user's scholarship, in fen. */
  GET_USER_BONUS: endpoint<Record<string, never>, number>('user/getUserBonus'),
  USER_OPEN_APP_SEND_MSG: endpoint<Record<string, never>, boolean>('/user/app/userOpenAppSendMsg'),
  USER_CLOSE_APP_SEND_MSG: endpoint<Record<string, never>, boolean>('/user/app/userCloseAppSendMsg'),
  GET_USER_APP_MSG_RECORDS: pagedEndpoint<PageQuery & { group: string, isRead?: string }, AppMessage>('/user/center/getUserAppMsgRecords'),
  UPDATE_USER_MSG_READ: endpoint<{ group: string, idList: number[] }>('/user/center/updateUserMsgRead'),
  GET_APP_SEND_STATE_IS_OPEN: endpoint<Record<string, never>, boolean>('/user/center/getAppSendStateIsOpen'),
  GET_APP_USER_GROUP_MSG_INFO: endpoint<{ isRead: Flag | null }, MessageGroups>('/user/center/getAppUserGroupMsgInfo'),
  GET_CAPTCHA_CODE: endpoint<{ codeLength: 4, imageHeight: 40, imageWidth: 80, type: 'rand' }, Captcha>('user/common/getCaptchaCode'),
  REMOVE_SELF_WITH_CAPTCHA: endpoint<CaptchaAnswer>('user/center/removeSelfWithCaptcha'),
  /** Takes the user's picture from WeChat, or sets a stock picture. Returns the address of the picture. */
  UPDATE_HEAD_IMG_URL: endpoint<{ code: string } | { headImgUrl: string }, string>('oauth/updateHeadImgUrl'),
  GET_USER_COUPON_BY_ID: endpoint('user/coupon/getUserCouponById'),
  VISITOR_LOGIN: endpoint<GuestLogin, GuestAccount>('user/center/visitorLogin'),
  GET_COUPON_BY_ID: endpoint<{ couponId: number }, { discount?: number, expireDuration: number /* seconds */ }>('user/coupon/getCouponById'),
  GET_COUPONS_BY_SCENE: listEndpoint<{ sceneId: number }, SceneOffer>('user/coupon/getCouponsByScene'),
  GET_COUPON: endpoint<{ couponId: number }, boolean>('exam/common/getCoupon'),
  HAS_AUTH: endpoint<WeChatCheck, { openId?: string, token?: string, anonToken?: string }>('oauth/checkCode'),
  LOGIN_BY_PHONE: endpoint<PhoneLogin, { uid: number, userName: string, token: string }>('user/center/loginByPhone'),
  LOGIN_BY_PHONE_SMS: endpoint('user/center/loginByPhoneSms'),
  LOGIN_BY_PHONE_WX: endpoint('user/center/loginByPhoneWx'),
  IS_DRAW: endpoint('exam/common/isDraw'),
  SET_RECEIVE_MKT: endpoint<{ receiveMkt: Flag }>('user/center/setReceiveMkt'),
  GET_INVITATION_CODE: endpoint<InvitationQuery & { appid: string, page?: string }, InvitationQrCode>('exam/common/getInvitationCode'),
  GET_INVITATION_INFO: endpoint<InvitationQuery, InvitationInfo>('exam/common/getInvitationInfo'),
  SAVE_INVITATION_TEAM: endpoint<InvitationQuery & { teamName: string }, boolean>('exam/common/saveInvitationTeam'),
  PARSE_INVITATION_CODE: endpoint<{ invCode: string }, ParsedInvitation>('exam/common/parseInvitationCode'),
  DELETE_ALL_ERROR: endpoint<{ tclassId: number }>('exam/user/deleteAllError'),
  GET_MC_USER_CHANNEL: endpoint<{ channelId: string, mcUid: number }, { channelCode?: string, uid?: number }>('user/getMcUserChannel'),
  /** "USED": the reply names the account that has this phone. `isForce` 1 merges both; the new `token` is in `extraInfoMap`. */
  BIND_MERGIN_PHONE: endpoint<PhoneProof & { isForce: 0 | 1 }, { uid?: number, username: string }>('user/center/bindMerginPhone'),
  /** Returns the address of a page of the mobile site, in `resultMsg`. `urlType` 1: customer service. */
  GET_H5_URL: endpoint<{ param: { urlType: number } }>('user/common/getH5Url'),
  GET_SUBSCRIBE_WX_QR_CODE: endpoint('user/center/getSubscribeWxQrCode'),
}
