import './answers'
import './questions'
import './samples'
import './search'
