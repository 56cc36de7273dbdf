import { copyText } from '@/lib/device/clipboard';
import { openSystemShare } from '@/lib/device/systemShare';
import { showAlert } from '@/lib/dialog/alerts';

/** Most desktop browsers have no share sheet: there the text is copied, or else shown. */
export async function shareText(title: string, text: string): Promise<void> {
  if (await openSystemShare(title, text)) return;
  if (await copyText(text)) void showAlert('已复制', `${title}已复制，可以直接粘贴发送`);
  else void showAlert('请手动复制', text);
}
