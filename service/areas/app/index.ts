/** Everything that belongs to the app as a whole: its configuration and updates, the mobile site, statistics, letters. */
import './config'
import './site'
import './statistics'
import './updates'
