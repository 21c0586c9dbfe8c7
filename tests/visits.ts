/*
 * Turns the page list of the app's manifest into sample visits, so that a page added to the
 * manifest gets a visit without a change here. The manifest is loaded first, then each of its
 * pages is matched by the end of its path with a table of exceptions, and what a row leaves out is
 * filled with defaults. A second list is filtered from the result and shares its objects, so a
 * changed visit would show in both.
 */
import { runnerImport } from 'vite'
import type { Manifest } from '../src/shell/manifest'

/**
 * The top-level await makes importing modules wait until the manifest is loaded, so they can use
 * the lists at once. The type argument is not checked at run time.
 */
export const { manifest } = (await runnerImport<{ manifest: Manifest }>('/src/manifest.ts')).module

/** How to open a page: its address, and a user for whom the page has something to show. */
export interface Visit {
  path: string
  /**
   * The path, followed by "?" and the query if there is one. It equals the path when the query is
   * missing or empty.
   */
  address: string
  /** The name of a sample user. Empty for pages that are meant for visitors. */
  person: string
  /**
   * 1011 unless the row of the page has a fourth element, as for testRecord, which gets 1012.
   */
  subjectId: number
}

/**
 * Elements count by position, so a row that needs a user but no query has to pass '' as its query.
 */
type Row = [page: string, query?: string, person?: string, subjectId?: number]

const QUESTION = 10111101
const PAPER = 1011030001
const HANDED_IN = 1000001
const BOOK = 1011001
const ARTICLE = 1011101
const COURSE = 101103
/**
 * The rows with this id are opened as wangfang; change the id and the user together.
 */
const OWN_BANK = 501
/**
 * Encoded because the address is itself a value within a query: each "/" becomes "%2F".
 */
const WEB_PAGE = `url=${encodeURIComponent('/service/site/kefu/thesis')}`

/** The pages that need a query, another user than 韩梅梅, or another subject than 建设工程施工管理. A row begins with the end of the path. */
const rows: Row[] = [
  ['webload/webload', WEB_PAGE],
  ['webload/webload_b', WEB_PAGE],
  ['chooseArea/chooseArea', 'sid=101&sname=二级建造师'],
  ['webtg/webtg', 'page=7&tid=1011'],
  ['searchDetails/searchDetails', `id=${QUESTION}`],

  ['package/package', 'id=1011'],
  ['course/main/detail/detail', `id=${COURSE}`],
  ['buy/buy', 'comboId=1011', 'zhaomin'],
  ['downPlay/downPlay', `courseId=${COURSE}`],
  ['course/main/invite/invite', '', 'chenjing'],
  ['inviteList/inviteList', '', 'chenjing'],
  ['bill/bill', '', 'chenjing'],

  ['studyDetail/studyDetail', `code=${ARTICLE}`],
  ['handout/handout', `id=${BOOK}`],
  ['handoutDet/handoutDet', `id=${BOOK}`],
  ['guideDetail/guideDetail', 'code=10101'],
  ['doc/mochu_yw/detail/detail', `id=${ARTICLE}`],
  ['mochu_yw/list/list', 'loId=1011111'],
  ['mochu_yw/introduce/introduce', 'id=1011801'],
  ['mochu_yw/group/group', 'actConfId=801', 'wangfang'],

  ['paperList/paperList', 'pid=1'],
  ['editQue/editQue', '', 'zhaomin'],
  ['paperDetail/paperDetail', `id=${PAPER}&ptype=0`],
  ['test/test', `id=${PAPER}&type=1&testType=1&mode=1`],
  ['test/test1', 'tclassId=1011'],
  ['testReport/testReport', `testId=${HANDED_IN}`],
  ['answerKey/answerKey', `testId=${HANDED_IN}`],
  ['testGufen/testGufen', `testId=${HANDED_IN}`],
  ['askInfo/askInfo', `id=${QUESTION}&tclassId=1011`],
  ['vipInfo/vipInfo', 'id=1011', 'lixiaolei'],
  ['testOld/testWork', `paperId=${PAPER}`],

  ['perWrongTopic/perWrongTopic', 'tikuType=1&isMyIndex=1', 'zhaomin'],
  ['examUpload/examUpload', `perId=${OWN_BANK}`, 'wangfang'],
  ['perAdd/perAdd', 'stepNo=2&perId=598', 'zhaomin'],
  ['perMore/perMore', `perId=${OWN_BANK}`, 'wangfang'],
  ['perEdit/perEdit', `perId=${OWN_BANK}&qid=5001`, 'wangfang'],
  ['perSearch/perSearch', '', 'wangfang'],
  ['perList/perList', `perId=${OWN_BANK}`, 'wangfang'],
  ['personChoose/personChoose', '', 'zhaomin'],
  ['vipManual/vipManual', '', 'zhaomin'],

  ['main/main/group/group', 'orderNo=PT202600005', 'chenjing'],
  ['groupDetail/groupDetail', 'orderNo=PT202600001', 'chenjing'],
  ['switchQue/switchQue', '', 'zhaomin'],
  ['vipBuy/vipBuy', 'orderType=Course&mainId=101101', 'zhaomin'],
  ['orderPay/orderPay', 'orderType=Ask', 'zhaomin'],
  ['orderPayNew/orderPayNew', 'orderType=Exam', 'zhaomin'],
  ['packageDet/packageDet', 'id=1011903', 'zhaomin'],
  ['thesisReport/thesisReport', '', 'linxiao'],

  ['myOrder/myOrder', '', 'liuyang'],
  ['coupon/coupon', '', 'liuyang'],
  ['myCollect/myCollect', 'isMyIndex=1', 'liuyang'],
  ['myCorrect/myCorrect', '', 'liuyang'],
  ['noteList/noteList', 'type=ShiTi&isMyIndex=1', 'liuyang'],
  ['privacyDetail/privacyDetail', 'id=2'],
  ['privacyCollect/privacyCollect', 'cate=basic'],
  ['notice/notice', '', 'liuyang'],
  ['noticeList/noticeList', 'group=sys', 'liuyang'],
  ['my/main/invite/invite', '', 'chenjing'],
  ['inviteExam/inviteExam', 'pageSource=Exam', 'chenjing'],

  ['invitedExam/invitedExam', 'invCode=w_5a1c0e7d93b4', 'lixiaolei'],
  ['wrongManage/wrongManage', 'tclassId=1011'],
  ['testRecord/testRecord', '', 'zhaomin', 1012],
  ['myPaper/myPaper', '', 'wangfang'],

  ['login/login', '', ''],
  ['register/register', '', ''],
  ['forgotPsd/forgotPsd', '', ''],
  ['verification/verification', '', 'sunli'],
  ['studyCoin/studyCoin', '', 'sunli'],
  ['rechargeRecord/rechargeRecord', '', 'sunli'],
  ['comsumeRecord/comsumeRecord', '', 'sunli'],
  ['addressEdit/addressEdit', 'id=1'],
  ['expressInfo/expressInfo', 'orderNo=TK202600001'],

  ['souti/main/search/search', 'key=工程施工质量验收的最小单位是'],
  ['searchAll/searchAll', 'key=建设工程施工管理'],
  ['searchDetail/searchDetail', `id=${QUESTION}`],
  ['cardDetail/cardDetail', 'cardId=1000006'],
  ['searchAiDetail/searchAiDetail', 'aiQuestionId=1'],
  ['mochu_zk/detail/detail', `questionId=${QUESTION}`],
]

/** A visit for each page, in the order of the manifest. */
export const visits = manifest.pages.map(({ path }): Visit => {
  // The first matching row wins. The added "/" makes the match start at a whole path segment, and
  // the two invite/invite pages need longer ends to be told apart. Defaults replace only
  // undefined: the '' of login/login stays an empty person, while a page without a row gets
  // hanmeimei and 1011. A row that matches no page is ignored silently.
  const [, query, person = 'hanmeimei', subjectId = 1011] = rows.find(([end]) => path.endsWith(`/${end}`)) ?? []
  // Thus ['paperList/paperList', 'pid=1'] gives an address ending in "paperList?pid=1", and an
  // empty query leaves no "?" behind.
  return { path, address: query ? `${path}?${query}` : path, person, subjectId }
})

/** These pages only open another page. */
const PASSAGES = /webtg|testOld\/blank/

/** The pages that can be opened on top of the entry page, and closed again. */
export const stays = visits.filter(({ path }) => path !== manifest.entry && !PASSAGES.test(path))
