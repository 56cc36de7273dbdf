import { http } from '@/lib/http/client';
import { setSession } from '@/lib/http/tokens';
import { workHttp } from '@/lib/http/workClient';
import { num, record, strictFlag, text, type Raw } from '@/lib/read/fields';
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

const parseReceipt = (raw: Raw): Receipt => ({
  id: num(raw.id),
  title: text(raw.title),
  memberName: text(raw.memberName),
  cents: num(raw.cents),
  paid: strictFlag(raw.paid),
});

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
  const { items, page } = await workHttp.getPaged('/api/gallery/receipts', parseReceipt, query);
  return { items, total: page.total, hasMore: page.page * page.pageSize < page.total };
}

export const getNote = async (storeId: number | null) =>
  text(await workHttp.get(`/api/gallery/notes/${storeId}`));

export const saveNote = (storeId: number | null, note: string) =>
  workHttp.put(`/api/gallery/notes/${storeId}`, { note });
