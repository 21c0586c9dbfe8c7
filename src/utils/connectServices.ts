import { upcalls } from './upcalls'

/** Runs once, before the app starts. Each service is loaded when it is first needed. */
export function connectServices() {
  upcalls.startLogin = async () => {
    const { loginHelper } = await import('./bus/comm/loginHelper')
    await loginHelper.uniPreLogin()
  }
  upcalls.openProtocol = async (code) => {
    const { appConfigHelper } = await import('./bus/comm/appConfigHelper')
    appConfigHelper.toProtocol(code)
  }
}
