/** Describes an app to the phone: its pages, tabs and windows. */
export interface Manifest {
  appName: string
  /** The page that opens when the app starts without an address. */
  entry: string
  pages: PageRecord[]
  /** Look of the title bar while a page's script is being loaded. After that, the page draws its own bar. */
  waitingBar: BarLook
  tabBar: { color: string, selectedColor: string, background: string, items: TabItem[] }
  preload: {
    /** While this page is open, the pages in `next` are loaded ahead. */
    page: string
    next: string[]
    /** Browsers that cannot install the app load the files of these folders ahead. */
    folders: string[]
  }
}

export interface PageRecord {
  /** The page's address without its query. It begins with "/". */
  path: string
  title: string
  /** The phone's title bar, for the few pages that do not draw their own. */
  titleBar?: TitleBar
  /** Replaces the manifest's `waitingBar`, for pages whose own title bar looks different from the others. */
  waitingBar?: BarLook
  /** Whether the user can pull the page down to refresh it. */
  pullDown?: boolean
  /** Whether the screen is turned to landscape while the page is on top. */
  landscape?: boolean
  /** Whether the page does not spring back at the ends of its scrolling. */
  noBounce?: boolean
  /** Turns off the swipe from the left edge that goes back on iOS. */
  noSwipeBack?: boolean
  /** Colour of the text in the phone's status bar. */
  statusText?: 'white' | 'black'
  windows?: WindowRecord[]
}

export interface BarLook {
  color: 'black' | 'white'
  background: string
}

export interface TitleBar extends BarLook {
  title: string
  button?: { text: string, page: string }
}

/** A window of a page. It is created with the page, and hidden until the page shows it. */
export interface WindowRecord {
  id: string
  path: string
  /** "video" is a 16:9 box in the middle over a mask, and "full" covers the page. */
  place: 'video' | 'full'
}

export interface TabItem {
  page: string
  text: string
  icon: string
  selectedIcon: string
}
