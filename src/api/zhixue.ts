import type { TaggedPackages } from './areas'
import type { DateTimeObject } from './endpoint'
import { endpoint, listEndpoint } from './endpoint'
import type { CardClass, CollectedMedicine, CollectedMemory, CollectionQuery } from './kept'

/** AI medicine and memory cards, AI group packages with their courses, AI answer content and study status. */
export const ZHIXUE = {
  MEDICINE_LIST: endpoint('exam/aiMedicine/loadMedicineListData'),
  USER_COLLECT_MEDICINE_LIST: listEndpoint<CollectionQuery, CollectedMedicine>('exam/aiMedicine/userCollectMedicineList'),
  USER_COLLECT_MEDICINE_TCLASS_LIST: listEndpoint<Record<string, never>, CardClass>('exam/aiMedicine/userCollectMedicineTclassList'),
  SEARCH_MEDICINE: endpoint('exam/aiMedicine/searchMedicine'),
  GET_MEDICINE_DETAIL: endpoint('exam/aiMedicine/getMedicineDetail'),
  DO_COLLECT_MEDICINE: endpoint<{ medicineId: number, collect: boolean }>('exam/aiMedicine/doCollectMedicine'),
  DO_REMEMBER_MEDICINE: endpoint('exam/aiMedicine/doRememberMedicine'),
  LOAD_MEMERY_MAINDATA: endpoint('exam/aiMemery/loadMemeryMainData'),
  FIND_USER_CARD_MEMERY: endpoint('exam/aiMemery/findUserCardMemery'),
  SEARCH_MEMERY: endpoint('exam/aiMemery/searchMemery'),
  UPDATE_MEMERY_LEVEL: endpoint('exam/aiMemery/updateMemeryLevel'),
  USER_COLLECT_MEMERY_LIST: listEndpoint<CollectionQuery, CollectedMemory>('exam/aiMemery/userCollectMemeryList'),
  USER_COLLECT_MEMERY_TCLASS_LIST: listEndpoint<Record<string, never>, CardClass>('exam/aiMemery/userCollectMemeryTclassList'),
  GET_AIMEMERY_DETAIL: endpoint('exam/aiMemery/getAiMemeryDetail'),
  DO_COLLECT_MEMERY: endpoint<{ memeryId: number, collect: boolean }>('exam/aiMemery/doCollectMemery'),
  AI_GROUP_DETAIL: endpoint<{ tclassId: number, tag: string }, { endTime?: DateTimeObject }>('exam/area/aiGroupDetail'),
  GET_EXAM_GROUP_AREA_TCLASS_INFO: endpoint<{ tclassId: number, tag: string }, Record<number, TaggedPackages>>(
    'exam/area/getExamHasGroupAreaTclassInfo',
  ),
  GET_EXAM_AI_ANSWER_CONTENT: endpoint('exam/aiStudyPlan/getAppExamAiAnswerContent'),
  GET_CHAPTER_COURSE_INFO: endpoint('kc/course/getChapterCourseInfo'),
  UPDATE_LORE_STUDY_STATUS: endpoint('exam/aiStudyPlan/updateLoreStudyStatus'),
  GROUP_AREA_COURSE_DATA: endpoint('exam/area/groupAreaCourseData'),
  UPDATE_AIMEMERY_LAST_STUDY_TIME: endpoint('/exam/aiMemery/updateAiMemeryLastStudyTime'),
}
