import './answers'
import './carrier'
import './samples'
