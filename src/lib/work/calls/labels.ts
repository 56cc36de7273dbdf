/**
 * Maps the codes for host status, call direction, customer intention and call end to the labels
 * that are shown. The lists of options keep their order for choices, while the two records are
 * looked up by code in './analysis' and './records'.
 */
export const TEL_STATUS_OPTIONS = [
  { value: 1, label: '启用' },
  { value: 2, label: '停用' },
] as const;

/**
 * A status outside the list, null included, gives an empty text.
 */
export const telStatusText = (status: number | null) =>
  TEL_STATUS_OPTIONS.find(({ value }) => value === status)?.label ?? '';

export const CALL_DIRECTION_OPTIONS = [
  { value: 'in', label: '呼入' },
  { value: 'out', label: '呼出' },
] as const;

/**
 * The keys are numbers, so intentionOf converts a level such as '4' before it looks here.
 */
export const CALL_INTENTION_LABELS: Record<number, string> = {
  5: '非常高意向',
  4: '高意向',
  3: '中意向',
  2: '低意向',
  1: '无意向',
};

/** Spelt as the provider sends them: "notlnService" has a lower-case L. */
export const CALL_END_STATUS: Record<string, string> = {
  ok: '正常结束',
  error: '系统错误',
  ivrGiveUp: 'IVR 期间用户放弃',
  waitingGiveUp: '会话排队期间用户放弃',
  ringingGiveUp: '会话振铃期间用户放弃',
  noSeatOnline: '无坐席在线',
  notWorkTime: '非工作时间',
  ivrEnd: 'IVR 后直接结束',
  CallinBlockedContact: '呼入黑名单',
  unconnected: '未接通',
  unknown: '未知状态',
  notAnswer: '未接听',
  userReject: '拒接挂断',
  powerOff: '关机',
  numberNotExist: '空号',
  busy: '通话中',
  outOfCredit: '欠费',
  operatorError: '运营商线路异常',
  callerCancel: '主叫取消',
  notlnService: '不在服务区',
  seatGiveUp: '坐席放弃',
};
