import './answers'
import './samples'
