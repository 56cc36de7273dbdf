import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { setSession } from '@/lib/http/tokens';
import { workHttp } from '@/lib/http/workClient';
import { record, text } from '@/lib/read/fields';
import type { WorkListPage } from '@/lib/work/kit/paging';
import { useWorkStore } from '@/lib/workSession/workStore';

export const OWNER_ID = 11;

/** Signs a member of the stand-in's staff in, as the app would on the way into the workbench. */
export async function enterWorkbench(memberId: number): Promise<void> {
  const session = record(await http.post('/world/member-signs-in', { memberId }));
  await setSession(text(session.accessToken), text(session.refreshToken));
  const { exchange, loadAccess, loadStadiums } = useWorkStore.getState();
  await exchange({ force: true });
  await loadAccess();
  // As in the app, the pickers then ask for the stores themselves and tell what went wrong.
  await loadStadiums().catch(() => {});
}

export interface Receipt {
  id: number;
  title: string;
  memberName: string;
  cents: number;
  paid: boolean;
}

export const receiptCode = (id: number) => `SK${String(id).padStart(4, '0')}`;

export interface ReceiptQuery {
  /** How many receipts there are to choose from. */
  count: number;
  pageSize: number;
  page: number;
  keyword?: string;
  unpaid?: boolean;
}

export async function getReceipts(query: ReceiptQuery): Promise<WorkListPage<Receipt>> {
  const { items, page } = await workHttp.getPaged<Receipt>(`/api/gallery/receipts${qs({ ...query })}`);
  return { items, total: page.total, hasMore: page.page * page.pageSize < page.total };
}

export const getNote = (storeId: number | null) => workHttp.get<string>(`/api/gallery/notes/${storeId}`);

export const saveNote = (storeId: number | null, note: string) =>
  workHttp.put(`/api/gallery/notes/${storeId}`, { note });
