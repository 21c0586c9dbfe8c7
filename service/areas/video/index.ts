import './streams'
