import { showAlert } from '@/lib/dialog/alerts';

import { copyText } from './clipboard';
import { openDialler } from './dialler';

/** A comma stays: the dialler waits there before it dials the extension. */
const telUrl = (phone: string) => `tel:${phone.replace(/(?!^\+)[^\d,]/g, '')}` as const;

/** Opens the dialler with the number. A device that cannot call, such as a tablet, shows it instead. */
export async function dial(phone: string): Promise<void> {
  if (/\d/.test(phone) && (await openDialler(telUrl(phone)))) return;
  const copy = { text: '复制号码' };
  const pressed = await showAlert('无法拨号', `这台设备不能直接拨打电话，可以复制号码后再拨\n${phone}`, [
    { text: '关闭', style: 'cancel' },
    copy,
  ]);
  if (pressed !== copy) return;
  if (await copyText(phone)) await showAlert('号码已复制');
  else await showAlert('复制失败', `请手动拨打 ${phone}`);
}
