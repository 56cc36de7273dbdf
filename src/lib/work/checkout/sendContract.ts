// The ways in which a signing link reaches the customer. Each rejects in words for staff.
import { copyText } from '@/lib/device/clipboard';
import { openLink } from '@/lib/device/openLink';
import { openSystemShare } from '@/lib/device/systemShare';
import { showAlert } from '@/lib/dialog/alerts';
import { errorText } from '@/lib/load/errorText';
import { isWechatCancel, shareWebpageToWechat, wasTaken } from '@/lib/wechat/bridge';

import { contractSystemShare, type ContractShare } from './contracts';

async function copy(text: string): Promise<void> {
  if (!(await copyText(text))) throw new Error('没有复制成功，请重试');
}

export async function sendContractByWechat({ title, description, url }: ContractShare): Promise<void> {
  try {
    const answer = await shareWebpageToWechat({ scene: 'session', webpageUrl: url, title, description });
    if (!wasTaken(answer)) throw new Error('未能拉起微信');
  } catch (error) {
    if (isWechatCancel(error)) return;
    await copy(`${title}\n${url}`);
    void showAlert('已复制签署链接', `${errorText(error, '微信分享不可用')}，可以直接粘贴到微信发给客户`);
  }
}

/** Most desktop browsers have no share sheet. */
export async function sendContractBySystem(share: ContractShare): Promise<void> {
  const { message } = contractSystemShare(share, 'android');
  if (await openSystemShare(share.title, message)) return;
  await copy(message);
  void showAlert('已复制签署链接', '可以直接粘贴发给客户');
}

export async function copyContractLink({ url }: ContractShare): Promise<void> {
  await copy(url);
  void showAlert('已复制');
}

export async function openContract({ url }: ContractShare): Promise<void> {
  if (!(await openLink(url))) throw new Error('无法打开合同链接');
}
