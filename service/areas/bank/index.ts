import './classes'
import './permission'
import './product'
import './samples'
