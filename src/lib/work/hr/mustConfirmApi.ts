import { workHttp } from '@/lib/http/workClient';

import { parseMustConfirmItem } from './mustConfirm';

export const mustConfirmApi = {
  /** Without an id a notice could never be confirmed, and would cover the workbench for good. */
  list: async () =>
    (await workHttp.getAll('/api/notifications/must-confirm', parseMustConfirmItem)).filter(
      ({ id }) => id > 0,
    ),
  confirm: (id: number) => workHttp.post(`/api/notifications/${id}/confirm`, undefined, { repeatable: true }),
  feedback: (id: number, content: string) =>
    workHttp.post(
      `/api/notifications/${id}/feedback`,
      { content },
      { about: content, advice: '请先问问人事有没有收到，再决定是否重新提交。' },
    ),
};
