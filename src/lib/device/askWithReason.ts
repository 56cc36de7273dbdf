import { showAlert } from '@/lib/dialog/alerts';

interface Permission {
  granted: boolean;
  canAskAgain: boolean;
}

/** Android's own question names only the app and the permission, so the app says first what it is for. */
export async function askWithReason<P extends Permission>(
  name: string,
  purpose: string,
  { read, ask }: { read: () => Promise<P>; ask: () => Promise<P> },
): Promise<P> {
  const permission = await read();
  if (permission.granted) return permission;
  // Where Android will not ask again, its answer comes without a question.
  if (permission.canAskAgain) await showAlert(`即将申请${name}权限`, purpose, [{ text: '继续' }]);
  return ask();
}
