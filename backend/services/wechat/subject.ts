/*
 * Lets a caller play the WeChat user, by passing each lever on to the ticket and code model.
 */
import type { Subject } from '../../http/subject.ts';
import { confirmTicket, issueAuthCode, needTicket } from './model.ts';

/** The browser build's stand-in for WeChat pulls these levers when the user answers its dialog. */
export const wechat: Subject = {
  levers: {
    'wechat-shows': {
      about: 'What WeChat shows for `ticket`: the prepay id of a payment, or the package of a transfer.',
      // Looking does not use the ticket up; it can still be confirmed.
      pull: (input) => ({ summary: needTicket(input.text('ticket')).summary }),
    },
    'wechat-user-confirms': {
      about: 'The user confirms the payment or the transfer `ticket` inside WeChat.',
      // If the confirmation is refused, the ticket stays and can be tried again.
      pull: (input) => confirmTicket(input.text('ticket')),
    },
    'wechat-user-authorises': {
      about: 'The WeChat user `openid`, or a new one, authorises the app. Answers the code.',
      pull: (input) => ({ code: issueAuthCode(input.text('openid')) }),
    },
  },
};
