/*
 * Ties ticket creation and ticket checking to the video secret.
 */
import { settings } from '../../settings'
import { ticketsSignedWith } from '../../tickets'

export const { ticketFor, opens } = ticketsSignedWith(settings.videoSecret)
