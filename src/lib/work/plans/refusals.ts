// Refusals after which the screen offers another way. The backend tells them apart only by their words.

const holdsAny =
  (...words: string[]) =>
  (message: string) =>
    words.some((word) => message.includes(word));

export const isPastCancelLimit = holdsAny('仅可在开课前', '超过后台允许取消', '时限');

export const needsRefundFirst = holdsAny('已付款报名不可直接取消');

export const needsTrainee = holdsAny('多个学员');

export const hasFeedbackAlready = holdsAny('已有教学反馈');
