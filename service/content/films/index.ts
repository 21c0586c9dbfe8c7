import { chapterFilms } from './chapters'
import type { Film } from './film'
import { explanationFilm, filmsByTopic, method } from './topics'

export type { Film } from './film'
export { HEIGHTS, SECONDS_A_SLIDE } from './film'
export { explanationFilm }

export const films = [...new Set(filmsByTopic.map(([, one]) => one)), ...chapterFilms, explanationFilm]

const filmOn = (name: string) => chapterFilms.find(({ title }) => title === name)
  ?? filmsByTopic.find(([topic]) => name.startsWith(topic))?.[1]

/** By the names of what a lesson teaches, the narrowest first. Where none has a film, it shows how to plan the studies. */
export const filmFor = (names: string[]): Film => names.map(filmOn).find(Boolean) ?? method
