import './userInfo'
