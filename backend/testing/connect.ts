import './moment.ts';

import type { Person } from '../core/cast.ts';
import { PORTAL_OF, staffOf, type Workspace } from '../core/staff.ts';
import { memberSessions, staffSessions } from '../core/tokens.ts';
import { createApp } from '../http/createApp.ts';
import { seedWorld } from '../seeding.ts';
import { subjects } from '../subjects.ts';

// Every test file runs in a process of its own, and so in a freshly seeded world.
seedWorld();
const app = createApp(subjects);

/** Calls routes as the app would, without a socket. Answers a reply's `data`; a refusal rejects with its words. */
export function connect(person?: Person, headers: Record<string, string> = {}) {
  return async <T = Record<string, unknown>>(route: string, body?: object): Promise<T> => {
    const [method, path = ''] = route.split(' ');
    const signIn = person && { authorization: `Bearer ${memberSessions.open(person.id).accessToken}` };
    const reply = await app.request(path, {
      method,
      headers: { 'content-type': 'application/json', ...signIn, ...headers },
      body: body && JSON.stringify(body),
    });
    if (!reply.headers.get('content-type')?.includes('json')) {
      throw new Error(`${route} answers ${reply.status} without JSON`);
    }
    const { status, ok, data, msg, error } = await reply.json();
    if (status === 0 || ok) return data;
    throw Object.assign(new Error(msg ?? error.message), { status: reply.status });
  };
}

export interface Place {
  businessId?: number;
  workspace?: Workspace;
  storeId?: number;
}

/** Unless told otherwise, the person works in their first workspace and home store. */
export function staffHeaders(person: Person, place: Place = {}): Record<string, string> {
  const staff = staffOf(person, place.businessId);
  const { workspace = staff.workspaces[0], storeId = staff.storeIds?.[0] } = place;
  const portal = PORTAL_OF[workspace];
  return {
    authorization: `Bearer ${staffSessions.open({ memberId: person.id, staffId: staff.id }).accessToken}`,
    'x-portal': portal,
    ...(workspace === 'operations' && { 'x-role-workspace': workspace }),
    ...(portal === 'store' && storeId !== undefined && { 'x-stadium-id': String(storeId) }),
  };
}

/** `connect`, for merchant routes. */
export const connectStaff = (person: Person, place?: Place, headers: Record<string, string> = {}) =>
  connect(undefined, { ...staffHeaders(person, place), ...headers });
