import { http } from '@/lib/http/client';
import { setSession } from '@/lib/http/tokens';
import { workHttp } from '@/lib/http/workClient';
import { record, text } from '@/lib/read/fields';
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

export const getNote = async (storeId: number | null) =>
  text(await workHttp.get(`/api/gallery/notes/${storeId}`));

export const saveNote = (storeId: number | null, note: string) =>
  workHttp.put(`/api/gallery/notes/${storeId}`, { note });
