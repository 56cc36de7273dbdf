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
      { about: content, advice: '请等一分钟：已经收到的话，这条通知会自动消失。' },
    ),
};
