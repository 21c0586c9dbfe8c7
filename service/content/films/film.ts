/** A sample film: slides that are each shown for the same time. `scripts/films/make.ts` makes the files in `files/` from it. */

export interface Slide {
  heading: string
  points: string[]
}

export interface Film {
  /** The beginning of the file names of the film. */
  name: string
  title: string
  slides: Slide[]
  seconds: number
}

export const SECONDS_A_SLIDE = 9

/** The heights in pixels in which every film is stored. Level 1 is the first. */
export const HEIGHTS = [360, 720]

export function film(name: string, title: string, written: Record<string, string[]>): Film {
  const slides = Object.entries(written).map(([heading, points]) => ({ heading, points }))
  return { name, title, slides, seconds: (slides.length + 1) * SECONDS_A_SLIDE } // the film begins with its title
}
