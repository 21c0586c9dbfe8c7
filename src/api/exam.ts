import type { AddressDraft, AddressRegion, ParcelTrace, UserAddress } from './address'
import type { AreaDetail, BuyArea, PackageCourse, PackageDetail, RightsByGroup, StudyPackage, TrialPackage } from './areas'
import type { Feedback } from './ask'
import type {
  AttemptQuery, BankKind, LastTestQuestion, NewCollection, NoteDraft, PaperSheet, QuestionBody, RevealedAnswer, ReviewQuery,
  TestSubmission, UserNote,
} from './attempt'
import type {
  AttendedExam, BoughtBank, CatalogueNode, ClassNode, CountsQuery, ExamHit, ExamTag, OfferedRegions, PathNode, RegionItem,
  SubjectCounts,
} from './bank'
import type { CourseItem, ExpiringPackage } from './course'
import type { Fields, PageQuery } from './endpoint'
import { endpoint, listEndpoint, pagedEndpoint, partEndpoint } from './endpoint'
import type { HelpActivity, HelpDetail, HelpReminder } from './help'
import type { CollectionQuery, CollectItem, KeptClass, ListedNote, NoteQuery } from './kept'
import type {
  BookmarkPlace, GuideDetail, GuideItem, GuideQuery, GuideTag, GuideType, MaterialCorner, MaterialItem, MaterialQuery,
  MaterialRecord, MaterialType, PointMaterialQuery, PointProgress, StudyDocument, TreeChapter, UserBookmark, Vote,
} from './material'
import type { AllOrders, ExamOrderRow, OrderToPay } from './orderLists'
import type { BankOrder, Combination, CreatedOrder, OrderStatus, RelatedArea } from './orders'
import type {
  BankDocument, ChangedQuestion, ImportPackage, NewBank, OwnQuestionQuery, OwnQuestionRow, PersonBank, QuestionSave,
  SavedQuestion, UploadedBank, UploadRecord, UploadType, UserQuestion,
} from './ownBank'
import type {
  DownloadKind, Estimation, EstimationPaper, PaperPermission, PaperRecord, PaperYearGroup, QuestionDetail, QuestionLookup,
  TestReport,
} from './paper'
import type {
  DailyPractice, ExamPlan, LoreNode, LoreQuery, MonthQuery, PaperHit, PaperItem, PaperQuery, PermissionQuestion, PlanDraft,
  PracticeMode, SignDay, WeeklyTest,
} from './practice'
import type { GroupOrderDetail, TaggedExam } from './promotion'
import type {
  MyMaterial, MyMaterialQuery, RecordClass, TestRecord, TestRecordQuery, WrongBook, WrongClass, WrongLoreNode, WrongQuestion,
  WrongRedo,
} from './records'
import type {
  AnswerState, BankQuery, Clearing, SequenceBody, SequenceStatis, SetAnswer, SetPlace, SetQuery, SubjectStudy, TypeStatis,
} from './sequence'
import type { PlayAuth } from './video'

/** All paths of the exam service, in the order of the service's folders. */
export const Exam = {
  // exams, subjects, regions, knowledge points and rights
  GET_LORE_TREE_BY_CODE: listEndpoint<LoreQuery, LoreNode>('exam/common/getLoreTreeByCode'),
  GET_LIAN_XI_DAY_PAGE: endpoint('exam/common/getLianXiDayPage'),
  DOC_TAGS: listEndpoint<{ paths: string }, PathNode>('exam/common/getTClassByPaths'),
  SEARCH_TREE_DATAS: endpoint('exam/common/searchTreeDatas'),
  GET_CLASS_BY_IDS: listEndpoint<{ ids: number[] }, CatalogueNode>('exam/common/getTClassByIds'),
  GET_MODELS: listEndpoint<{ tclassId: number | string } & Fields, string>('exam/common/getModels'),
  GET_NEW_MODELS: listEndpoint<{ tclassId: number, provinceCode?: string }, PracticeMode>('exam/common/getNewModels'),
  GET_TCLASS_BY_ID: endpoint<{ tclassId: number | string }, ClassNode>('exam/common/getTClassById'),
  CHECK_PERMISSION: endpoint<PermissionQuestion, unknown>('exam/common/checkPermission'),
  GET_IP_PROVINCE: endpoint<{ tclassId: number | string, lv: number, isIpAddr?: 0 }, OfferedRegions>('exam/common/getIpProvince'),
  GET_IP_ADDR_PROVINCE: endpoint<Record<string, never>, RegionItem>('exam/common/getIpAddrProvince'),
  MY_CLASS: listEndpoint<Fields, UploadedBank>('exam/common/myclass'),
  SIGN_CLASS: endpoint('exam/common/signClass'),
  GET_MOKAO: listEndpoint<{ tclassId: number }, WeeklyTest>('exam/common/getMokao'),
  GET_HEAD_LORE_INFO: endpoint('exam/common/getHeadLoreInfo'),
  GET_TCLASS_TREE_NEW: listEndpoint<{ tclassId: number, lv: number }, CatalogueNode>('exam/common/getTClassTreeNew'),
  SEARCH_TREE_DATAS_NEW: listEndpoint<{ keyword: string, logkeyword: string }, CatalogueNode>('exam/common/searchTreeDatasNew'),
  GET_TCLASS_COUNTS_BY_ID: partEndpoint<CountsQuery, SubjectCounts>('exam/common/getTClassCountsById'),
  GET_USER_UPLOAD_PACKAGE_LIST: listEndpoint<Fields, ImportPackage>('exam/common/getUserUploadPackageList'),
  SEARCH_CLASS_DOT: endpoint<{ keyword: string, classId: number, className: string, isNew?: 1 }>('exam/common/searchClassDot'),
  SELECT_SCHOOL: endpoint('exam/common/selectSchool'),
  SELECT_MAJOR: endpoint('exam/common/selectMajor'),
  LIST_MAJOR: listEndpoint<{ schoolId: number }, CatalogueNode>('exam/common/listMajor'),
  LIST_SCHOOL: listEndpoint<{ areaCode: string }, CatalogueNode>('exam/common/listSchool'),
  SEARCH_SCHOOL_MAJOR: listEndpoint<{ areaCode: string, keyword: string }, CatalogueNode>('exam/common/searchSchoolMajor'),
  QUERY_SCHOOL_MAJOR: endpoint('exam/common/querySchoolMajor'),
  GET_CLASS_TAG_BY_CLASS_ID: listEndpoint<{ tclassId: number }, { id: number, tname: string }>('exam/common/getClassTagByClassId'),
  GET_TCLASS_BY_TAG_ID: endpoint('exam/common/getTClassByTagId'),
  SEARCH_CLASS_BY_KEYWORD: endpoint('exam/common/searchTClassByKeyword'),
  GET_EXAM_INFO: endpoint('exam/common/getExamInfo'),
  GET_TCLASS_BY_OLD_ID: endpoint('exam/common/getTclassByOldId'),
  GET_NEW_ID: endpoint('exam/common/getNewId'),
  GET_TCLASSID_BY_CM: endpoint('exam/common/getTclassIdByCm'),
  GET_AREA_BY_DAY: endpoint('exam/common/getAreaByDay'),
  GET_TCLASS_LIST_BY_IDS: endpoint('exam/common/getTClassListByIds'),
  SEND_CODE_SMS: endpoint<{ phone: string }, unknown>('exam/common/sendCodeSms'),
  CHECK_CODE_SMS: endpoint<{ phone: string, msgCode: string, type: number | string }, unknown>('exam/common/checkCodeSms'),
  GET_VIP_AUTHS: partEndpoint<{ tclassId: number, provinceCode: string }, RightsByGroup>('exam/common/getVipAuths'),
  GET_EXAM_TAG_SUBJECTS: endpoint<{ tclassId: number }, TaggedExam>('exam/common/getExamTagSubjects'),
  GET_LORE_TREE_RELATE_COURSE: listEndpoint<LoreQuery, CourseItem>('exam/common/getLoreTreeRelateCourse'),
  GET_AREA_DETAIL_BY_DAY: endpoint<{ tclassId: number, days: number }, { id?: number, summary?: string }>('/exam/common/getAreaDetailByDay'),
  GET_COUPON: endpoint<{ couponId: number }, boolean>('exam/common/getCoupon'),
  SEARCH_TYPE: listEndpoint<{ keyword: string }, ExamTag>('exam/search/class'),
  SEARCH_PAPER: pagedEndpoint<PageQuery & { keyword: string }, PaperHit>('exam/search/paper'),
  SEARCH_EXAM: listEndpoint<{ keyword: string, isTag?: number }, ExamHit>('exam/search/searchExam'),

  // papers
  GET_TPAPER_PAGE_BY_ID: pagedEndpoint<PaperQuery, PaperItem>('exam/paper/getTPaperPageById'),
  GET_PAPER_DETAILS: endpoint<{ paperId: number, tclassId: number, type: number }, PaperRecord>('exam/paper/getPaperDetails'),
  DOWN_LOAD_PDF: endpoint<{ paperId: number, downType: DownloadKind }, null>('exam/paper/downloadPdf'),
  GET_REAL_PAPER_LIST: listEndpoint<{ tclassId: number, provinceCode?: string, isHeji?: 1 }, PaperYearGroup>('exam/paper/getRealPaperList'),
  GET_HOT_PAPERS: endpoint('exam/paper/getHotPapers'),
  GET_MINAPP_REAL_PAPER_LIST: listEndpoint<{ tclassId: number }, EstimationPaper>('exam/paper/getMinappRealPaperList'),
  SAVE_USER_PAPER_TIP: endpoint('exam/paper/saveUserPaperTip'),

  // tests and their reports
  CREATE_EXERCISE_PAPER: endpoint<Fields, number | { areaId?: number }>('exam/test/createExercisePaper'),
  SIMPLE_CONTENT: endpoint<AttemptQuery | ReviewQuery, PaperSheet>('exam/test/simpleContent'),
  SIMPLE_QUESTIONS: endpoint<{ testId: number, questionIds: number[] }, Record<number, QuestionBody>>('exam/test/simpleQuestions'),
  CONTENT: endpoint('exam/test/content'),
  FINISH: endpoint<TestSubmission, unknown>('exam/test/finish'),
  BACK_ANSWER: endpoint<BankKind & { questionId: number, paperId?: number }, RevealedAnswer>('exam/test/backAnswer'),
  TEST_REPORT: endpoint<BankKind & { testId: number }, TestReport>('exam/test/testReport'),
  ANSWER_ANALYSIS: endpoint('exam/test/answerAnalysis'),
  MY_TEST_QUESTION_DETAIL: endpoint<QuestionLookup, QuestionDetail>('exam/test/myTestQuestionDetail'),
  QUESTION_DETAIL: endpoint<QuestionLookup, QuestionDetail>('exam/test/questionDetail'),
  TEST_QUESTION_STATIS: partEndpoint<SetQuery & { type: number }, SequenceStatis & TypeStatis>('exam/test/testQuestionStatis'),
  SEQUENCE_TEST_CARD: endpoint<SetQuery & { testType: number }, { datas?: { questionId: number }[] }>('exam/test/sequenceTestCard'),
  FINISH_QUESTION: endpoint<SetAnswer>('exam/test/finishQuestion'),
  NEXT_QUESTION: endpoint<SetPlace>('exam/test/nextQuestion'),
  SEQUENCE_TEST_BY_QUESTION_IDS: endpoint<SetQuery & { questionIds: number[], limit: 1 }, Record<number, SequenceBody>>(
    'exam/test/sequenceTestByQuestionIds',
  ),
  SEQUENCE_USER_TEST_CARD: endpoint<SetQuery & { type: number }, Record<number, AnswerState>>('exam/test/sequenceUserTestCard'),
  FINISHI_TEMP: endpoint<TestSubmission, unknown>('exam/test/finishTemp'),
  FINISH_GUFEN: endpoint<Estimation, unknown>('exam/test/finishGufen'),
  QUESTION_VIDEO_INFO: endpoint<{ videoId: number }, { videoInfo?: PlayAuth }>('exam/test/questionVideoInfo'),
  CHECK_ANSWER_ANALYSIS: endpoint('exam/test/checkAnswerAnalysis'),
  COURSE_PAPER: endpoint<{ tclassId: number, loId: string, provinceCode: string }, { paperName?: string, count?: number }>('exam/test/coursePaper'),
  STATIS_TEST_REPORT: endpoint('exam/test/statisTestReport'),
  YZ_TYPES: endpoint('exam/test/yzTypes'),

  // the user's records, wrong questions, collections and orders
  SUBJECT_DETAIL: partEndpoint<BankQuery & { testType?: number }, SubjectStudy>('exam/user/subjectStudyDetail'),
  ADD_COLLECT: endpoint<NewCollection, number>('exam/user/addCollect'),
  CANCEL_COLLECT: endpoint<BankKind & { id: number }, unknown>('exam/user/cancelCollect'),
  COLLECT_LIST: pagedEndpoint<CollectionQuery, CollectItem>('exam/user/collectList'),
  ORDER_LIST: pagedEndpoint<PageQuery & { payStatus: 'all' }, ExamOrderRow>('exam/user/orderList'),
  TEST_LIST: pagedEndpoint<TestRecordQuery, TestRecord>('exam/user/testList'),
  TEST_CLASS_LIST: listEndpoint<BankKind, RecordClass>('exam/user/testClassList'),
  ERROR_QUESTION_CLASS_LIST: listEndpoint<BankKind, WrongClass>('exam/user/errorQuestionClassListNew'),
  ERROR_QUESTION_LIST: pagedEndpoint<WrongBook & PageQuery & { isError?: 1 }, WrongQuestion>('exam/user/errorQuestionListNew'),
  ERROR_TO_PAPER: endpoint<WrongRedo, number>('exam/user/errorToPaperNew'),
  ALL_AREA_LIST: listEndpoint<Fields, BoughtBank>('exam/user/allAreaList'),
  ALL_AUTH_LIST: listEndpoint<{ auth: 'jingpin' }, BoughtBank>('exam/user/allAuthList'),
  GET_ATTEND_EXAM_LIST: listEndpoint<Record<string, never>, AttendedExam>('exam/user/getAttendExamList'),
  ATTEND_EXAM: endpoint<{ tclassIds: number[] }>('exam/user/attendExam'),
  CANCEL_ATTEND_EXAM: endpoint<{ ids: number[] }, unknown>('exam/user/cancelAttendExam'),
  DELETE_TEST_REC: endpoint<BankKind & { tclassId: number, pks: number[] }>('exam/user/deleteTestrec'),
  DELETE_ALL_TEST_REC: endpoint('exam/user/deleteAllTestrec'),
  CLEAR_CLASS_TEST: endpoint<Clearing>('exam/user/clearClassTest'),
  CLEAR_LORE_TEST: endpoint<Clearing>('exam/user/clearLoreTest'),
  COLLECT_CLASS_LIST: listEndpoint<BankKind & { type: number }, RecordClass>('exam/user/collectClassList'),
  SIGN_MONTH: endpoint<MonthQuery, { signDayList?: SignDay[] }>('exam/user/signMonth'),
  GET_SIGN_USER: partEndpoint<{ tclassId: number, provinceCode: string }, DailyPractice>('exam/user/getSignUser'),
  ERROR_QUESTION_LORE: listEndpoint<WrongBook, WrongLoreNode>('exam/user/errorQuestionLoreNew'),
  ERROR_LORE_TO_PAPER: endpoint<WrongRedo & { loId: number }, number>('exam/user/errorLoreToPaperNew'),
  ADD_FEED_BACK_INFO: endpoint<Feedback, number>('exam/user/addFeedbackInfo'),
  AREA_GROUP_ORDER_LIST: pagedEndpoint<PageQuery & { payStatus: 'all' }, ExamOrderRow>('exam/user/areaGroupOrderList'),
  CLEAR_SEQUENCE_TEST: endpoint<Clearing>('exam/user/clearSequenceTest'),
  LAST_TEST: endpoint<LastTestQuestion, number>('exam/user/lastTest'),
  TOP_ATTEND_EXAM: endpoint<{ ids: number[], isTop: number }, boolean>('exam/user/topAttendExam'),
  CANCEL_TOP_ATTEND_EXAM: endpoint<{ ids: number[], isTop: number }, boolean>('exam/user/cancelTopAttendExam'),
  BUSINESS_ORDER_LIST: pagedEndpoint<PageQuery & { payStatus: 'all', businessType: 9 }, ExamOrderRow>('exam/user/businessOrderList'),
  ALL_ORDER_LIST: endpoint<PageQuery & { payStatus: 'all' }, AllOrders>('exam/user/allOrderList'),
  ERROR_CONFIG: endpoint<Record<string, never>, number>('exam/user/errorConfig'),
  UPDATGE_ERROR_CONFIG: endpoint<{ rule: number }>('exam/user/updatgeErrorConfig'),
  GET_COLLECT_TCLASS_TAB: listEndpoint<{ type: number }, KeptClass>('exam/user/getCollectTclassTab'),
  REMOVE_MY_ERROR: endpoint<{ ids: number[], tclassId: number }>('exam/user/removeMyError'),

  // banks that users make
  USER_UPLOAD_DELETE: endpoint<{ pks: number[] }, unknown>('exam/userupload/delete'),
  LIST_QUESTIONS: listEndpoint<{ startId: number }, UserQuestion>('exam/userupload/listQuestions'),
  REFRESH_QUESTIONS: listEndpoint<{ endId: number, refreshTime?: string }, ChangedQuestion>('exam/userupload/refreshQuestions'),
  SAVE_AND_PARSE_USER_TIKU_BY_FILE: endpoint<NewBank | BankDocument, number>('exam/userupload/saveAndParseUserTikuByFile'),
  DELETE_USER_QUESTIONS_BY_IDS: endpoint<{ tikuId: number, askIdList: number[] }, boolean>('exam/userupload/deleteUserQuestionsByIds'),
  GET_ONE_QUQESTION_BY_ID: endpoint<{ id: number }, SavedQuestion>('exam/userupload/getOneQuqestionById'),
  GET_USER_QUESTION_PAGE_LIST: pagedEndpoint<OwnQuestionQuery, OwnQuestionRow>('exam/userupload/getUserQuestionPageList'),
  GET_USER_TIKU_LIST: listEndpoint<{ curTikuId: 0 }, PersonBank>('exam/userupload/getUserTikuList'),
  GET_USER_TIKU_BY_ID: listEndpoint<{ id: number }, PersonBank>('exam/userupload/getUserTikuById'),
  SAVE_USER_TIKU_BY_ASK: endpoint<QuestionSave, number>('exam/userupload/saveUserTikuByAsk'),
  UPDATE_IS_TOP: endpoint<{ id: number, isTop: number }, boolean>('exam/userupload/updateIsTop'),
  UPDATE_TIKU_NAME: endpoint<{ id: number, tikuName: string }, boolean>('exam/userupload/updateTikuName'),
  IMPORT_MY_CLASS: listEndpoint<{ uploadType: UploadType }, UploadRecord>('exam/userupload/importMyclass'),
  GET_UPLOAD_COUNT: endpoint<Fields, number>('exam/userupload/getUploadCount'),
  REPEAT_SUBMIT_USER_UPLOAD: endpoint<{ id: number }, boolean>('exam/userupload/repeatSubmitUserUpload'),
  /** Finds questions in one of the user's own banks. Returns their ids, the closest first. `type` 1: `keyword` is from a photo. */
  SEARCH_USER_QUESTION: listEndpoint<{ tclassId: number, keyword: string, type?: 1 }, number>('exam/userupload/searchUserQuestion'),
  PENDING_COUNT: endpoint<{ id: number }, number>('exam/userupload/pendingCount'),

  // study plans
  GET_USER_EXAM_PLAN: partEndpoint<{ appid: 'app', examId: number, subjectId: number, provinceCode?: string }, ExamPlan>(
    'exam/userExamPlan/getUserExamPlan',
  ),
  SAVE_EXAM_PLAN: endpoint<PlanDraft, number>('exam/userExamPlan/saveExamPlan'),

  // banks and packages on sale, which the paths call areas
  GET_AREA_LIST: listEndpoint<{ paths: string, size: number, areaType: string, provinceCode?: string, courseId?: number }, BuyArea>(
    'exam/area/getTClassBuyArea',
  ),
  GET_PERMISSION_DATE: endpoint<{ tclassId: number, authId: number }, PaperPermission>('exam/area/getPermissionData'),
  GET_VIP_AREA_LIST: pagedEndpoint<{ classCode: string, tclassId: number, areaName?: string, pageNum: number, pageSize: number }, BuyArea>(
    'exam/area/list',
  ),
  GET_VIP_DETAIL: endpoint<{ id: number, tclassId: number }, AreaDetail>('exam/area/detail'),
  GET_AREA_BY_TCLASS_CODE: endpoint<{ classCode: string }, { id?: number }>('exam/area/getAreaByTClassCode'),
  AREA_GROUP_DETAIL: endpoint<{ id: number, tclassId: number }, PackageDetail>('exam/area/areaGroupDetail'),
  GET_AREA_GROUP_COURSE_DETAIL: listEndpoint<{ courseIds: string }, PackageCourse>('exam/area/getAreaGroupCourseDetail'),
  GET_GROUP_AREA_BY_CLASS_IDS: listEndpoint<{ classIds: string }, StudyPackage>('exam/area/getGroupAreaByClassIds'),
  GET_NEW_ALL_BUY_AREA_DATA: listEndpoint<{ provinceCode: string, tclassId: number, mainId?: number }, BuyArea>('exam/area/getNewAllBuyAreaData'),
  GET_MAJOR_BUY_AREA: endpoint('exam/area/getMajorBuyArea'),
  GET_MATERIAL_BY_AREA: listEndpoint<{ materialId: number, materialType?: 'course', size: number } & Fields, BuyArea>('exam/area/getMaterialBuyArea'),
  GET_GROUP_AREA_BY_COURSE_ID: listEndpoint<{ courseId: number, limit: number, tclassId?: number }, BuyArea>('exam/area/getGroupAreaByCourseId'),
  AREA_SUBJECT_LIST: endpoint('exam/area/subjectList'),
  GET_COURSE_GROUP_BUY_AREA: endpoint('exam/area/getCourseGroupBuyArea'),
  GET_ALL_TCLASS_BUY_AREA: listEndpoint<{ tclassId: number, size: number, areaName?: string } & Fields, BuyArea>('exam/area/getAllTClassBuyArea'),
  BUYED_AREA: endpoint<{ id: number | string }, boolean>('exam/area/buyedArea'),
  GET_HEAD_MATERIAL_GROUP_LIST: partEndpoint<{ tclassId: number, provinceCode: string }, MaterialCorner>('exam/area/getHeadMaterialGroupList'),
  JDMT_AREA: endpoint('exam/area/jdmtArea'),
  GET_TCLASSES_BUY_AREA: endpoint<{ ids: number[], areaType: 'group', provinceCode: string }, Record<number, BuyArea[]>>(
    'exam/area/getTClassesBuyArea',
  ),
  TRY_AREA: endpoint<{ tclassId: number }, TrialPackage>('exam/area/tryArea'),
  TRY_TIP: endpoint<{ tclassId: number }, ExpiringPackage>('exam/area/tryTip'),

  // orders and delivery addresses
  VIP_PAY: endpoint<BankOrder, CreatedOrder>('exam/order/create'),
  GET_VIP_ORDER: endpoint<{ orderNo: string }, OrderStatus>('exam/order/info'),
  GET_ORDER_GROUP_DETAIL: endpoint<{ orderNo: string }, GroupOrderDetail>('/exam/order/getOrderGroupDetail'),
  GET_SUCCESS_GROUP_USERS: listEndpoint<{ limit: number }, { userName: string }>('exam/order/getSuccessGroupUsers'),
  UPDATE_ORDER_SUBSCRIBLE: endpoint<{ orderNo: string, miniConfig: Fields }, boolean>('exam/order/updateOrderSubscrible'),
  ADD_ADDRESS: endpoint<{ orderId: string, userAddressId: number }>('exam/order/addAddress'),
  EXPRESS_INFO: endpoint<{ orderNo: string }, ParcelTrace>('exam/order/expressInfo'),
  CONTINUE_PAY: endpoint<OrderToPay, CreatedOrder>('exam/order/continuePay'),
  USER_ADD_AREA: endpoint<Combination, number>('exam/order/userAddArea'),
  RELATE_SUBJECTS: endpoint('exam/order/relateSubjects'),
  RELATE_AREAS: listEndpoint<{ areaIds: number[] }, RelatedArea>('exam/order/relateAreas'),
  QUESTION_AREA: listEndpoint<{ questionId: number | string }, RelatedArea>('exam/order/questionArea'),
  ACTIVE_THIRD_ORDER: endpoint<{ orderNo: string, account: string }>('exam/order/activeThirdOrder'),
  LIST_ADDR: listEndpoint<Record<string, never>, UserAddress>('exam/userAddr/listAddr'),
  GET_ADDR: endpoint<{ id: number }, UserAddress>('exam/userAddr/getAddr'),
  GET_DEFAULT_ADDR: endpoint<Record<string, never>, UserAddress>('exam/userAddr/getDefaultAddr'),
  SAVE_OR_UPDATE_ADDR: endpoint<AddressDraft>('exam/userAddr/saveOrUpdateAddr'),
  SET_DEFAULT_ADDR: endpoint<{ id: number }>('exam/userAddr/setDefaultAddr'),
  DEL_ADDR: endpoint<{ id: number }>('exam/userAddr/delAddr'),
  LIST_PROVINCE: listEndpoint<Record<string, never>, AddressRegion>('exam/userAddr/listProvince'),
  LIST_CITY_BY_PARENT_ID: listEndpoint<{ parentId: number }, AddressRegion>('exam/userAddr/listCityByParentId'),

  // study materials, with notes and bookmarks
  GET_STU_DOC: pagedEndpoint<MaterialQuery, MaterialItem>('exam/studyMaterial/getStudyMaterialsByPathPage'),
  GET_STU_DOC_Materials: endpoint('exam/studyMaterial/getTypeByMaterials'),
  GET_DOC_TYPE: listEndpoint<{ tclassId: number }, MaterialType>('exam/studyMaterial/getStudyMaterialsTypeByClassId'),
  GET_DOC_DETAIL: endpoint<{ materialCode: string }, StudyDocument>('exam/studyMaterial/getStudyMaterialById'),
  DOWNLOAD_DOC: endpoint<{ materialId: number }, string>('exam/studyMaterial/addDownRecord'),
  GET_MATERIAL_BY_ID: endpoint<{ materialId: number }, MaterialRecord>('exam/studyMaterial/getMaterialById'),
  GET_MY_MATERIAL_TYPES: listEndpoint<{ tclassId: number }, MaterialType>('exam/studyMaterial/getMyMaterialTypes'),
  GET_MY_MATERIALS: pagedEndpoint<MyMaterialQuery, MyMaterial>('exam/studyMaterial/getMyMaterials'),
  GET_MATERIAL_TREE_BY_ID: endpoint<{ materialId: number, chapterId: number }, TreeChapter>('exam/studyMaterial/getMaterialTreeById'),
  SEARCH_MATERIALS: pagedEndpoint<{ page: number, limit: number, keyword: string }, MaterialItem>('exam/studyMaterial/searchMaterials'),
  DOWNLOAD_MATERIAL: endpoint<{ materialId: number }, { fileName?: string }>('exam/studyMaterial/downloadMaterial'),
  GET_MY_MATERIAL_TCLASS_TAB: listEndpoint<Fields, { id: number, className: string }>('exam/studyMaterial/getMyMaterialTclassTab'),
  GET_LORE_STUDY_MATERIALS: pagedEndpoint<PointMaterialQuery, MaterialItem>('exam/studyMaterial/getLoreStudyMaterials'),
  GET_LORE_STUDY_STATIS: pagedEndpoint<PointMaterialQuery, MaterialItem, PointProgress>('exam/studyMaterial/getLoreStudyStatis'),
  IS_STUDY: endpoint<{ materialId: number, isStudy: 0 | 1 }>('exam/studyMaterial/isStudy'),
  GET_TOP_MATERIAL_LIST: endpoint('exam/studyMaterial/getTopMaterialList'),
  ADD_SHARE_RECORD: endpoint<{ materialId: number }>('exam/studyMaterial/addShareRecord'),
  ADD_VIEW_RECORD: endpoint<{ materialId: number }>('exam/studyMaterial/addViewRecord'),
  ADD_OR_UPDATE_USER_NOTE: endpoint<NoteDraft, number>('exam/userNote/addOrUpdateUserNote'),
  DELETE_USER_NOTE: endpoint<{ id: number }, unknown>('exam/userNote/deleteUserNote'),
  GET_USER_NOTE: listEndpoint<{ type: string, dataId?: number, srcDataId?: number }, UserNote>('exam/userNote/getUserNote'),
  GET_USER_NOTE_LIST: pagedEndpoint<NoteQuery, ListedNote>('exam/userNote/getUserNoteList'),
  GET_USER_NOTE_TCLASS_TAB: listEndpoint<{ type: string }, KeptClass>('exam/userNote/getUserNoteTclassTab'),
  ADD_USER_BOOKMARK: endpoint<BookmarkPlace>('exam/bookmark/addUserBookmark'),
  DELETE_USER_BOOKMARK: endpoint<BookmarkPlace>('exam/bookmark/deleteUserBookmark'),
  GET_USER_BOOKMARK: listEndpoint<{ ebookId: number }, UserBookmark>('exam/bookmark/getUserBookmark'),

  // guides
  GET_GUIDE_TYPE: endpoint('exam/guide/getExamGuideTypes'),
  GET_TEST_GUIDE: listEndpoint<{ examId: number, size: number, provinceCode: string }, GuideItem>('exam/guide/getExamGuide'),
  GET_GUIDE_DETAIL: endpoint<{ guideCode: string }, GuideDetail>('exam/guide/getGuideById'),
  GET_EXAM_TAGS: partEndpoint<{ examId: number, provinceCode: string }, { examGuideTags?: GuideTag[] }>('exam/guide/getExamTags'),
  GET_GUIDE_LIST: pagedEndpoint<GuideQuery, GuideItem>('exam/guide/getGuideList'),
  GET_GUIDE_TYPE_LIST: listEndpoint<{ examId: number }, GuideType>('exam/guide/getGuideTypeList'),
  GUIDE_UP_DOWN: endpoint<{ guideId: number, updown: Vote, demo?: string }>('exam/guide/guideUpdown'),
  GET_NOTICE: endpoint('exam/guide/getNotice'),

  // groups of friends that unlock something, and coupons that the service offers to chosen users
  ACTIVITY_START_HELP: endpoint<HelpActivity & HelpReminder, number | { helpId: number }>('exam/activityHelp/startHelp'),
  ACTIVITY_HELP: endpoint<HelpReminder & { helpId: number }>('exam/activityHelp/help'),
  ACTIVITY_HELP_DETAIL: endpoint<{ helpId: number }, HelpDetail>('exam/activityHelp/helpDetail'),
  ACTIVITY_CAN_START_HELP: endpoint<{ activityId: number }, boolean | { helpId: number }>('exam/activityHelp/canStartHelp'),
  ACTIVITY_SHARE_IMG: endpoint<{ helpId: number, appid: string, sceneId: string, page: string }, string>('exam/activityHelp/shareImg'),
  CHECK_HELP_AUTH: endpoint<HelpActivity>('exam/activityHelp/checkHelpAuth'),
  /** The coupons that the service offers to the user. In both calls `tclassId` is the exam. */
  QUERY_INFO_SEND_USERS: listEndpoint<{ infoType: number, tclassId: number }, { id: number }>('exam/infoSend/queryInfoSendUsers'),
  CONFIRM_INFO_SEND_USER: endpoint<{ id: number, tclassId: number }>('exam/infoSend/confirmInfoSendUser'),
}
