import { API_BASE } from '@/lib/http/apiBase';
import { toRouteParams } from '@/lib/navigation/matchPaneRoute';
import { sendSms } from '@/lib/session/api';
import { useAuthStore } from '@/lib/session/authStore';
import { SCREEN_RIGHTS, screenRight } from '@/lib/work/core/screenRights';
import { useWorkStore } from '@/lib/workSession/workStore';

import { PEOPLE } from '../../backend/core/cast';
import type { Example } from '../../e2e/testing/examples';
import type { StandIn } from './standIn';

const { owner, manager, finance, operations, hr, academic, advisor, coach, configured } = PEOPLE;
const EACH_POST = [owner, manager, finance, operations, hr, academic, advisor, coach, configured];

/** These are requested only by viewers with a right of their own for them, whoever may open the screen. */
const BESIDE = /^\/api\/(iot\/lights|approvals\?scope=todo)|\/invoice-payments$/;

/** Forms read data that more people may see. Who may send a form is checked in the `guards.ts` of its subject. */
const FORMS = /-(new|edit|phone|apply|reply)$|\/recharge$/;

/** A form for extensions reads the numbers, too. */
const READ_ELSEWHERE = ['/work/store/call-numbers', '/work/store/call-number-detail'];

const NO_RIGHT = '没有操作权限';

/** The analysis of customers turns people away by itself. */
const isNamed = ({ pathname }: Drawn) => pathname in SCREEN_RIGHTS && pathname !== '/work/store/reports';

/** What a staff screen asked for when it was drawn. */
export interface Drawn extends Pick<Example, 'params'> {
  pathname: string;
  reads: string[];
}

/**
 * Sends the same requests as somebody in each role, and reports where the answers and `screenRights.ts` differ: whoever
 * may open a screen that it names must be able to read its data, and everybody else must be refused.
 */
export async function misjudgedScreens(standIn: StandIn, smsCode: string, drawn: Drawn[]) {
  const misjudged: string[] = [];
  for (const { phone, about } of EACH_POST) {
    await sendSms(phone);
    await useAuthStore.getState().loginSms(phone, smsCode);
    await useWorkStore.getState().exchange();
    const access = await useWorkStore.getState().loadAccess();
    const headers = standIn.takeReads().at(-1)?.headers;

    for (const { pathname, params = {}, reads: asked } of drawn.filter(isNamed)) {
      // Roles that may not read the store records go on to ask for the stores' names.
      const reads = [...new Set(asked)].filter(
        (path) => path.startsWith('/api/') && path !== '/api/stadiums',
      );
      const replies = await Promise.all(reads.map((path) => fetch(API_BASE + path, { headers })));
      const refused: string[] = [];
      for (const [index, path] of reads.entries()) {
        if (replies[index]?.status === 403) refused.push(`${path}: ${await replies[index].text()}`);
      }
      const lacking = refused.filter(
        (reply) => reply.includes(NO_RIGHT) && !BESIDE.test(reply.split(': ')[0]!),
      );
      const mayOpen = screenRight(pathname).opens(access, useWorkStore.getState(), toRouteParams(params));
      if (mayOpen && lacking.length > 0) {
        misjudged.push(`${pathname} opens to ${about}, who may not read ${lacking}`);
      }
      const isOpenlyRead = FORMS.test(pathname) || READ_ELSEWHERE.includes(pathname);
      if (!mayOpen && refused.length === 0 && !isOpenlyRead) {
        misjudged.push(`${pathname} is closed to ${about}, who may read all it shows`);
      }
    }
  }
  return misjudged;
}
