/*
 * Reads, publishes and drafts HR notices. Lists and recipients are parsed into typed rows, and a
 * draft comes back as plain text.
 */
import { LONG_WAIT } from '@/lib/http/timeLimit';
import { workHttp } from '@/lib/http/workClient';
import { record, text } from '@/lib/read/fields';
import { seenOn } from '@/lib/work/core/seenOn';

import type { NoticeBody } from './form';
import { parseNotice, parseNoticePerson } from './types';

export const noticeApi = {
  list: () => workHttp.getAll('/api/hr/notices', parseNotice),
  /** The ids are joined by commas. */
  people: (stadiumIds: string) =>
    workHttp.getAll('/api/hr/notices/recipients', parseNoticePerson, { stadiumIds }),
  publish: (body: NoticeBody) =>
    workHttp.post('/api/hr/notices', body, {
      // The key travels inside the body, next to the notice's own fields.
      withKey: (requestKey) => ({ ...body, requestKey }),
      about: [body.title, body.content],
      ...seenOn('hr-notices'),
    }),
  // Uses the long time limit, since the text is written during the request. Empty points are sent
  // as undefined, not as an empty string.
  async draft(category: string, title: string, points: string) {
    const body = { category, title, points: points || undefined };
    return text(record(await workHttp.ask('/api/hr/notices/draft', body, LONG_WAIT)).text);
  },
};
