import { chapterFilms } from './chapters'
import type { Film } from './film'
import { explanationFilm, filmsByTopic, method } from './topics'

export type { Film } from './film'
export { HEIGHTS, SECONDS_A_SLIDE } from './film'
export { explanationFilm }

export const films = [...new Set(filmsByTopic.map(([, one]) => one)), ...chapterFilms, explanationFilm]

const filmOn = (name: string) => chapterFilms.find(({ title }) => title === name)
  ?? filmsByTopic.find(([topic]) => name.startsWith(topic))?.[1]

/** Finds the film for a lesson by the names of its topics, the narrowest topic first. Without a match, it is the film on how to study. */
export const filmFor = (names: string[]): Film => names.map(filmOn).find(Boolean) ?? method
