import { endpoint } from './endpoint'

/** AI study plan. */
export const Study = {
  GROUP_PASS_STATUS: endpoint('exam/aiStudyPlan/groupPassStatus'),
  ALL_STUDY_DETAILS: endpoint('exam/aiStudyPlan/allStudyDetails'),
  GET_AI_STUDY_PLAN_DATES: endpoint('exam/aiStudyPlan/getAiStudyPlanDates'),
  DAY_PLAN_DETAILS: endpoint('exam/aiStudyPlan/dayPlanDetails'),
  REPORT_SHARE_PARAM: endpoint('exam/aiStudyPlan/reportShareParam'),
  REPORT: endpoint('exam/aiStudyPlan/report'),
  CHECK_HAS_AI_STUDY_PLAN: endpoint('exam/aiStudyPlan/checkHasAiStudyPlan'),
  DEL_AI_STUDY_PLAN: endpoint('exam/aiStudyPlan/delAiStudyPlan'),
  GET_AI_PLAN_FORM_LORE_LIST: endpoint('exam/aiStudyPlan/getAiPlanFormLoreList'),
  GET_EXAM_LEFT_DAYS: endpoint('exam/aiStudyPlan/getExamLeftDays'),
  LOAD_AI_PLAN_DETAIL: endpoint('exam/aiStudyPlan/loadAiPlanDetail'),
  LOAD_AI_PLAN_LORE_STAT_INFO: endpoint('exam/aiStudyPlan/loadAiPlanLoreStatInfo'),
  SAVE_AI_STUDY_PLAN: endpoint('exam/aiStudyPlan/saveAiStudyPlan'),
  GET_AI_PLAN_IS_TIP: endpoint('exam/aiStudyPlan/getAiPlanIsTip'),
  UPDATE_AI_PLAN_IS_TIP: endpoint('exam/aiStudyPlan/updateAiPlanIsTip'),
}
