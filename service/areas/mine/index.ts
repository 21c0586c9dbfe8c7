import './messages'
import './samples'
import './switches'
import './userInfo'
