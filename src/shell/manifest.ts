/** What the phone is told of an app: its pages, tabs and windows. */
export interface Manifest {
  appName: string
  /** The page that a start without an address opens. */
  entry: string
  pages: PageRecord[]
  /** How the bar looks that stands from the tap on, until a page's script has come and draws its own. */
  waitingBar: BarLook
  tabBar: { color: string, selectedColor: string, background: string, items: TabItem[] }
  preload: {
    /** While this page is open, the pages `next` to it are made ready. */
    page: string
    next: string[]
    /** Their files are fetched ahead also where the app cannot be installed. */
    folders: string[]
  }
}

export interface PageRecord {
  /** The page's address without its query, "/" first. */
  path: string
  title: string
  /** Pages draw their own title bar; the few that leave it to the phone say how it looks. */
  titleBar?: TitleBar
  /** For a page whose own bar looks unlike the others. */
  waitingBar?: BarLook
  /** The user can pull the page down to refresh it. */
  pullDown?: boolean
  /** The screen is turned for as long as the page stands on top. */
  landscape?: boolean
  /** It does not spring back at the ends of its scrolling. */
  noBounce?: boolean
  /** iOS: the swipe from the left edge does not go back. */
  noSwipeBack?: boolean
  /** Text of the phone's status bar above the page. */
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

/** A window that a page hosts: made with the page, hidden until the page shows it. */
export interface WindowRecord {
  id: string
  path: string
  /** "video" is a 16:9 box in the middle over a mask, "full" covers the page. */
  place: 'video' | 'full'
}

export interface TabItem {
  page: string
  text: string
  icon: string
  selectedIcon: string
}
