import { workHttp } from '@/lib/http/workClient';
import { num } from '@/lib/read/fields';

import type { CommonMenuRemote } from './commonMenuSync';
import type { PageQuery } from './queries';
import { parseNotification } from './types';

export const notifications = (query: PageQuery & { readStatus?: 'unread' }) =>
  workHttp.getList('/api/notifications/inbox', parseNotification, { pageSize: 20, ...query });

export const unreadCount = () =>
  workHttp.getOne('/api/notifications/unread-count', (raw) => ({ unread: num(raw.unread) }));

export const markRead = (id: number) => workHttp.ask(`/api/notifications/${id}/read`);

export const markAllRead = () => workHttp.ask('/api/notifications/read-all');

export const setDefaultStadium = (stadiumId: number) =>
  workHttp.put('/api/rbac/my-default-stadium', { stadiumId });

export const commonMenuRemote: CommonMenuRemote = {
  get: () => workHttp.get('/api/staff/me/common-menu'),
  save: (workspace, keys) => workHttp.put('/api/staff/me/common-menu', { workspace, keys }),
};
