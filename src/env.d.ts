/** The settings of `.env` that reach the app. */
interface ImportMetaEnv {
  /**
   * Nothing checks these types at run time. If this setting is absent, its value is undefined, and
   * `host` in siteConfig throws at `startsWith` while that module loads.
   */
  readonly VITE_REQ_HOST: string
  readonly VITE_APP_HOST: string
  readonly VITE_PAY_HOST: string
  readonly VITE_ACTION_URL: string
  readonly VITE_BASE_UPLOAD_URL: string
  readonly VITE_IMG_HOST: string
  readonly VITE_AI_SEARCH_URL: string
  readonly VITE_MOBILE_SITE: string
  readonly VITE_INVOICE_HOST: string
  readonly VITE_SIGN_KEY: string
  readonly VITE_ENCRYPT_KEY: string
  readonly VITE_UPLOAD_SECRET: string
  readonly VITE_PLUG_KEY: string
  readonly VITE_DEFAULT_KEY: string
  readonly VITE_UPDATE_KEY: string
  readonly VITE_APP_KEY: string
  readonly VITE_WX_APPID: string
  readonly VITE_WX_CODE: string
  readonly VITE_WX_CONTACT_CODE: string
  readonly VITE_KEFU_CHANNEL: string
  readonly VITE_UNI_KEY: string
  readonly VITE_LINK_APP_TYPE: string
  readonly VITE_LINK_FROM_APP: string
  /**
   * `isSharedGuest` compares user names with this value by `===`, so a mere difference in letter
   * case would show the account name instead of 游客.
   */
  readonly VITE_GUEST_NAME: string
}
