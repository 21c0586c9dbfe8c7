import { samples } from '../../database/samples'
import { HAN } from '../account/samples'
import { sampleOrder } from '../purchase/samples'
import { bankLine } from './product'

samples('bought bank', db => sampleOrder('TK202600001', bankLine(1011), HAN, db))
