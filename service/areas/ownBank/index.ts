import './answers'
import './questions'
import './samples'
