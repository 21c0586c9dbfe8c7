import { settings } from './settings'

/** Addresses of the service's own hosts, as a phone sees them. */
export const addresses = (origin: string) => ({
  home: `${origin}/service/site/`,
  customerService: `${origin}/service/site/chatLink.htm?channelId=${settings.kefuChannel}`,
  errorReport: `${origin}/service/site/userearnings/error_correct_jfc.aspx`,
  thesisCheck: `${origin}/service/site/lunwen`,
  config: `${origin}/service/config`,
  payment: `${origin}/service/pay/order`,
  uploads: `${origin}/service/upload`,
  videos: `${origin}/service/video`,
  /** The app's own pictures, for cards and ads. */
  pictures: `${origin}/service/images/app/thz/static/images`,
})
