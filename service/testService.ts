import { afterEach, beforeEach } from 'vitest'
import type { Endpoint } from '@/api/endpoint'
import { logIn } from './areas/account/logins'
import { personCalled } from './areas/account/people'
import type { Service } from './server'
import { startService } from './server'
import { ask } from './testClient'

/** Starts a new service for each test of a file. */
export function useService() {
  let service: Service
  beforeEach(async () => {
    service = await startService()
  })
  afterEach(() => service.stop())

  return {
    get url() {
      return service.url
    },
    get db() {
      return service.db
    },
    get rows() {
      return service.rows
    },

    /** Returns a function that sends requests as one of the sample people, or without a login if no name is given. */
    as(userName?: string) {
      const { db, url } = service
      const token = userName && logIn(personCalled(userName, db)!, db).token
      return <Ask, Reply>(endpoint: Endpoint<Ask, Reply>, params: Ask) => ask(url, endpoint, params, token)
    },
  }
}
