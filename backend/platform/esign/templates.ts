/*
 * Keeps the wording of every contract as constants, and builds the figures that other modules
 * define, such as the free cancellation hours and the penalty rate, into the clauses when the
 * module loads. The two refund texts are shared, so contracts that promise the same refund cannot
 * drift apart. templateRecords.ts takes the constants as the first terms of its records, and falls
 * back on them for a business that has no record.
 */
import { FREE_CANCEL_HOURS } from '../../core/ledger.ts';
import { COOLING_OFF_DAYS, PENALTY_RATE } from '../cards/refundTerms.ts';

/**
 * The object itself is the key: `recordOf` compares terms with ===, so a copy with equal text
 * would not find its record.
 */
export interface ContractTemplate {
  name: string;
  /** Signed by hand; otherwise by a press on "agree". */
  handwritten: boolean;
  /** Signed only inside the app, by the customer's own account. */
  requiresLogin?: boolean;
  /** Sealed as soon as it is signed, without a look by staff. So is every contract that is only agreed to. */
  sealsItself?: boolean;
  /**
   * A clause is a pair, heading first, and stands in the order in which it is listed.
   */
  clauses: readonly (readonly [heading: string, text: string])[];
}

/**
 * Ends without punctuation, because one user goes on with a semicolon and another with a comma.
 */
const WHOLE_REFUND = `乙方自付款之日起 ${COOLING_OFF_DAYS} 日内未使用的，可申请全额退款`;

/**
 * The rate is a fraction: 0.1 would read 10%.
 */
const CARD_REFUND = `${WHOLE_REFUND}；此后或使用后申请退卡的，退还剩余价值，并从中扣除 ${PENALTY_RATE * 100}% 违约金。时段卡自开卡次日起视为已使用。`;

export const MEMBERSHIP_CONTRACT: ContractTemplate = {
  name: '会员服务协议',
  handwritten: true,
  clauses: [
    [
      '一、服务内容',
      '甲方按本协议所列卡种，在营业时间内为乙方提供场地、课程及配套服务。乙方应提前通过线上渠道预约。',
    ],
    [
      '二、有效期',
      '有效期自开卡之日起计算，开卡方式与有效天数以购卡订单为准，未约定天数的长期有效。到期前乙方可向门店申请续期。',
    ],
    [
      '三、使用规则',
      `会员卡仅限乙方本人使用，入场时请出示到店码。开场前 ${FREE_CANCEL_HOURS} 小时以上取消预约的，已扣额度原路退回。`,
    ],
    ['四、退卡', CARD_REFUND],
    ['五、其他', '本协议以电子形式签署，与纸质协议具有同等效力。未尽事宜由双方协商解决。'],
  ],
};

export const JUNIOR_CONTRACT: ContractTemplate = {
  name: '青少年培训服务协议',
  handwritten: true,
  clauses: [
    ['一、服务内容', '甲方按本协议所列课时，为乙方的被监护人提供小班培训，每次课后向监护人反馈学习情况。'],
    [
      '二、接送与请假',
      `学员须由监护人接送。开课前 ${FREE_CANCEL_HOURS} 小时以上请假的不扣课时，可在有效期内补课。`,
    ],
    ['三、退费', CARD_REFUND],
  ],
};

/**
 * Only agreed to, so `comesWithSale` keeps it in a member's own purchase even with `autoGenerate`
 * off, as long as the record is enabled.
 */
export const SAFETY_NOTICE: ContractTemplate = {
  name: '运动安全告知书',
  handwritten: false,
  clauses: [
    ['一、健康状况', '乙方确认身体状况适合参加体育运动；如有心脏病、高血压等情况，应在上课前告知教练。'],
    ['二、场内安全', '请穿着运动鞋入场，充分热身，听从教练指导。未成年人须由监护人接送。'],
    ['三、意外处理', '运动中感到不适请立即停止并告知工作人员，场馆备有急救箱与除颤仪。'],
  ],
};

export const EMPLOYMENT_CONTRACT: ContractTemplate = {
  name: '劳动合同',
  handwritten: true,
  clauses: [
    ['一、合同期限', '本合同期限为一年，自乙方到岗之日起计算，其中试用期两个月。'],
    ['二、工作内容', '乙方按甲方安排的岗位和门店工作，遵守排班及场馆的各项规章制度。'],
    ['三、劳动报酬', '甲方于每月 10 日前支付上月工资，课时费和提成按当月公示的标准结算。'],
    ['四、社会保险', '甲方依法为乙方缴纳社会保险和住房公积金，个人部分从工资中代扣。'],
  ],
};

export const EMPLOYMENT_RENEWAL: ContractTemplate = {
  name: '劳动合同续签协议',
  handwritten: true,
  clauses: [
    ['一、续签期限', '双方同意自原劳动合同期满的次日起续签三年，不再约定试用期。'],
    ['二、其他条款', '岗位、报酬及其余条款按原劳动合同执行；如需变更，由双方另行书面约定。'],
  ],
};

/**
 * Has its own clause for the refund of a balance, and so takes over only the cooling-off sentence,
 * not the penalty of `CARD_REFUND`.
 */
export const NAMED_CONTRACT: ContractTemplate = {
  name: '实名签署储值协议',
  handwritten: true,
  requiresLogin: true,
  clauses: [
    ['一、预付款项', '乙方按本协议所列金额向甲方预付费用，用于甲方门店的场地、课程及配套服务，不计利息。'],
    ['二、本人签署', '本协议须由乙方登录本人账号签署，不得由他人代签。卡内余额仅限乙方本人使用。'],
    ['三、冷静期', `${WHOLE_REFUND}，甲方在十五日内按原支付方式退回。`],
    ['四、停业与迁址', '门店停业或迁址的，甲方应提前三十日通知乙方；乙方可选择转至其他门店，或退还余额。'],
  ],
};
