// What a request costs the service, with the sample rows alone and with a million more in its logs. No phone takes part.
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { logIn } from '../../service/areas/account/logins'
import { personCalled } from '../../service/areas/account/people'
import { HAN } from '../../service/areas/account/samples'
import { sampleEntry } from '../../service/areas/paper/samples'
import { papersOf, questionsIn } from '../../service/content/papers'
import { questions } from '../../service/content/questions'
import type { Service } from '../../service/server'
import { startService } from '../../service/server'
import { ask } from '../../service/testClient'
import { Ask, Exam, User } from '../../src/api'
import { median, ms, report } from './tools'

const ROUNDS = 200
const PEOPLE = 1000

/** Each gets the same share of the million. Its statement makes a row of every `n` and `uid` in `numbers`. */
const LOGS = [
  `insert into searches (uid, texts, addTime) select uid, '["施工质量验收"]', n from numbers`,
  `insert into searchCounts (uid, count, remark, questionId, addTime) select uid, -1, '查看答案', n, n from numbers`,
  `insert into answers (uid, tclassId, questionId, questionType, pointId, testType, answer, isRight, score, addTime)
    select uid, 1011, n, 0, 0, 10, '["A"]', 1, 1, n from numbers`,
]

/** The one who asks is one of a thousand people, and has her share of the rows. */
function fillLogs({ db }: Service) {
  const upTo = (last: number) => `with recursive counted(n) as (select 1 union all select n + 1 from counted where n < ${last})`
  db.$client.exec(`${upTo(PEOPLE - 1)} insert into people (uid, userName, addTime) select 10000 + n, 'bench' || n, 0 from counted`)

  const numbers = `numbers as (select n, iif(n % ${PEOPLE}, 10000 + n % ${PEOPLE}, ${HAN.uid}) as uid from counted)`
  for (const insert of LOGS) db.$client.exec(`${upTo(1_000_000 / LOGS.length)}, ${numbers} ${insert}`)
}

type Request = (url: string, token: string, round: number) => ReturnType<typeof ask>

const [PAPER] = papersOf(1011)

const sitPaper: Request = async (url, token) => {
  const { model } = await ask(url, Exam.SIMPLE_CONTENT, { isTest: 1, paperId: PAPER.id, type: 1, mode: 'zt' }, token)
  const answerList = questionsIn(PAPER).map((question, at) => sampleEntry(question, at % 3 > 0))
  return ask(url, Exam.FINISH, { testId: model!.recid, realTime: 60, answerList }, token)
}

const REQUESTS: Record<string, Request> = {
  'who am I': (url, token) => ask(url, User.GET_USER_INFO, {}, token),
  'a search': (url, token, round) => ask(url, Ask.SEARCH, { keyword: `施工质量验收${round}`, type: 0, pageNum: 1, pageSize: 10 }, token),
  'an answer, paid for': (url, token, round) => ask(url, Ask.ANSWER, { centerAskId: questions[round].id }, token),
  'a page of the log': (url, token) => ask(url, Ask.ANSWER_READ_LOG, { pageNum: 1, pageSize: 10 }, token),
  'a paper, opened and handed in': sitPaper,
}

/** The services take turns, so that whatever else the machine does meets both alike. */
async function measure(request: Request, services: Service[]) {
  const askers = services.map(({ url, db }) => ({ url, token: logIn(personCalled(HAN.userName, db)!, db).token, times: [] as number[] }))
  for (let round = 0; round < ROUNDS; round++) {
    for (const { url, token, times } of askers) {
      const start = performance.now()
      const { resultCode } = await request(url, token, round)
      times.push(performance.now() - start)
      if (resultCode !== 'SUCCESS') throw new Error(`The request was refused: ${resultCode}`)
    }
  }
  return askers.map(({ times }) => median(times))
}

export default async function () {
  const folder = mkdtempSync(join(tmpdir(), 'bench-'))
  const services = await Promise.all(['new', 'full'].map(name => startService({ stateFile: join(folder, `${name}.db`) })))
  fillLogs(services[1])
  for (const [name, request] of Object.entries(REQUESTS)) {
    const [withNone, withMillion] = await measure(request, services)
    report(`With a million logged rows: ${name}`, ms(withMillion), `twice the ${ms(withNone)} with none`)
  }
  await Promise.all(services.map(service => service.stop()))
  rmSync(folder, { recursive: true })
}
