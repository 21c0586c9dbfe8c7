/** A sample film: slides, each shown for the same time. `scripts/films/make.ts` turns it into the files in `files/`. */

export interface Slide {
  heading: string
  points: string[]
}

export interface Film {
  /** Of its files. */
  name: string
  title: string
  slides: Slide[]
  seconds: number
}

export const SECONDS_A_SLIDE = 9

/** The heights of the qualities in which every film is there, from level 1 upwards. */
export const HEIGHTS = [360, 720]

export function film(name: string, title: string, written: Record<string, string[]>): Film {
  const slides = Object.entries(written).map(([heading, points]) => ({ heading, points }))
  return { name, title, slides, seconds: (slides.length + 1) * SECONDS_A_SLIDE } // the title comes first
}
