/** What the service answers, a file for each area. A new file joins here. */
import './appConfig'
import './classes'
import './content'
import './coupons'
import './orders'
import './ownBanks'
import './practice'
import './user'
