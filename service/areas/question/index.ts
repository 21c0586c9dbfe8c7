import './pictures'
