import './answers'
import './photo/answers'
import './samples'
