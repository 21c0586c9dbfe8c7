// Measures how long the service needs for a request: with the sample data only, and with a million more rows in its logs.
// Also measures how long the largest requests keep all other users waiting. Doesn't use a browser.
import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { monitorEventLoopDelay } from 'node:perf_hooks'
import { logIn } from '../../service/areas/account/logins'
import { personCalled } from '../../service/areas/account/people'
import { HAN, WANG } from '../../service/areas/account/samples'
import { ownBanks } from '../../service/areas/ownBank/tables'
import { sampleEntry } from '../../service/areas/paper/samples'
import { papersOf, questionsIn } from '../../service/content/papers'
import { questions } from '../../service/content/questions'
import { deleteFolder } from '../../service/database/deleteFolder'
import type { Service } from '../../service/server'
import { startService } from '../../service/server'
import { ask, upload } from '../../service/testClient'
import { Ask, Exam, Lunwen, User } from '../../src/api'
import { QuestionType } from '../../src/api/question'
import { FORMAT_EXAMPLE } from '../../src/api/readQuestions'
import { median, ms, report } from './tools'

const ROUNDS = 200
const PEOPLE = 1000

/** Statements that fill the logs. Each inserts one row for every `n` and `uid` in `numbers`, a third of the million. */
const LOGS = [
  `insert into searches (uid, texts, addTime) select uid, '["施工质量验收"]', n from numbers`,
  `insert into searchCounts (uid, count, remark, questionId, addTime) select uid, -1, '查看答案', n, n from numbers`,
  `insert into answers (uid, tclassId, questionId, questionType, pointId, testType, answer, isRight, score, addTime)
    select uid, 1011, n, 0, 0, 10, '["A"]', 1, 1, n from numbers`,
]

/** Divides a million rows among a thousand users. One of them, Han, sends the measured requests. */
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

/** Asks the services in turns, so that other work on the machine slows both down equally. */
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

const MB = 1024 * 1024
const numbers = (count: number) => Array.from({ length: count }, (_, at) => at)
const differentWords = numbers(90_000).map(at => at.toString(36)).join(' ')
const question = { title: '<img '.repeat(90), questionType: QuestionType.single, option: { A: '甲', B: '乙' }, strAnswerList: ['A'] }

const thesis = {
  title: '论文',
  author: '王芳',
  phone: '',
  content: questions.map(({ analysis }) => analysis).join('').slice(0, 100_000),
  platformId: 1,
  versionId: 11,
  fileUrl: '',
  payMethod: 'WXH5' as const,
  couponId: '' as const,
}

const GUEST = { timestamp: 0, tclassId: 0, workerId: 0, pageFrom: '' }

/** The largest requests that the service accepts. An upload is not included, because the service writes it to the disk piece by piece. */
const LARGEST: Record<string, (url: string, token: string, bankId: number) => Promise<unknown>> = {
  // first, because preparing this request takes so long that an open connection would be closed
  'a photo': (url, token) => ask(url, Ask.GENERALOCR, { base64Code: 'a'.repeat(4 * MB) }, token),
  'a search': (url, token) => ask(url, Ask.SEARCH, { keyword: differentWords, type: 0, pageNum: 1, pageSize: 10 }, token),
  'the name of an exam': (url, token) => ask(url, Exam.SEARCH_EXAM, { keyword: differentWords }, token),
  'ids of courses': (url, token) => ask(url, Exam.GET_AREA_GROUP_COURSE_DETAIL, { courseIds: numbers(200).join() }, token),
  'questions': (url, token, id) => ask(url, Exam.SAVE_USER_TIKU_BY_ASK, { id, askList: numbers(2000).map(() => question) }, token),
  'a document': async (url, token, id) => {
    const fileUrl = await upload(url, '题库.txt', `${FORMAT_EXAMPLE}\n`.repeat(400), token)
    return ask(url, Exam.SAVE_AND_PARSE_USER_TIKU_BY_FILE, { id, fileName: '题库.txt', fileUrl }, token)
  },
  'a thesis': (url, token) => ask(url, Lunwen.SUB_ORDER, thesis, token),
  'sixty new guests': url => Promise.all(numbers(60).map(() => ask(url, User.VISITOR_LOGIN, GUEST))),
}

/** Measures how long a request blocks the only thread of the service, without the time that the client needs to send it. */
async function measureWaiting() {
  const { url, db, stop } = await startService()
  const { token } = logIn(personCalled(WANG.userName, db)!, db)
  const { id } = db.select().from(ownBanks).get()!
  const waits: { name: string, longest: number }[] = []
  for (const [name, request] of Object.entries(LARGEST)) {
    const delay = monitorEventLoopDelay({ resolution: 1 })
    const reply = request(url, token, id)
    delay.enable()
    await reply
    delay.disable()
    waits.push({ name, longest: delay.max / 1e6 })
  }
  await stop()
  const [{ name, longest }] = waits.sort((one, other) => other.longest - one.longest)
  report(`All others wait at most, here for ${name}`, ms(longest), '100 ms')
}

export default async function () {
  const folder = mkdtempSync(join(tmpdir(), 'bench-'))
  const services = await Promise.all(['new', 'full'].map(name => startService({ stateFile: join(folder, `${name}.db`) })))
  fillLogs(services[1])
  for (const [name, request] of Object.entries(REQUESTS)) {
    const [withNone, withMillion] = await measure(request, services)
    report(`With a million logged rows: ${name}`, ms(withMillion), `twice the ${ms(withNone)} with none`)
  }
  await measureWaiting()
  await Promise.all(services.map(service => service.stop()))
  await deleteFolder(folder)
}
