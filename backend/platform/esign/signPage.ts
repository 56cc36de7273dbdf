// The page on which a customer signs without the app. Anybody who has its link may read and sign.

import { dateTimeText } from '../../core/clock.ts';
import { isLive, orders } from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { escapeHtml } from '../../http/replies.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { publicPage } from '../share/layout.ts';
import { contractByToken, signContract, type Contract } from './contracts.ts';
import { contractHtml } from './document.ts';

/**
 * Pointer positions are scaled from the shown size to the canvas size: on a pad shown 360 wide, x
 * 100 is drawn at 200 of 720. An untouched pad sends an empty signature, which `signContract`
 * refuses for a handwritten contract. After success the page reloads and shows the contract as
 * signed.
 */
const SCRIPT = `
  const pad = document.querySelector('canvas'), note = document.querySelector('[role=alert]');
  let drawn = false;
  if (pad) {
    const pen = Object.assign(pad.getContext('2d'), { lineWidth: 5, lineCap: 'round', lineJoin: 'round' });
    const at = (e) => [e.offsetX * pad.width / pad.clientWidth, e.offsetY * pad.height / pad.clientHeight];
    pad.onpointerdown = (e) => { pen.beginPath(); pen.moveTo(...at(e)); };
    pad.onpointermove = (e) => { if (e.buttons) { pen.lineTo(...at(e)); pen.stroke(); drawn = true; } };
    document.getElementById('again').onclick = () => { pen.clearRect(0, 0, pad.width, pad.height); drawn = false; };
  }
  document.getElementById('sign').onclick = async () => {
    const body = JSON.stringify({ signature: drawn ? pad.toDataURL() : '' });
    const reply = await fetch(location.href, { method: 'POST', headers: { 'content-type': 'application/json' }, body })
      .then((response) => response.json())
      .catch(() => ({ msg: '网络不太好，请重试' }));
    if (reply.status === 0) location.reload();
    else note.textContent = reply.msg;
  };`;

/**
 * `touch-action:none` lets a finger draw without scrolling the page. The script looks for the
 * canvas and for the id `again`, so both must keep their names.
 */
const PAD = `<p>请在下框内手写签名</p><canvas width="720" height="300" aria-label="签名区" role="img"
  style="display:block;width:100%;margin-top:8px;border-radius:12px;background:#F1F3F6;touch-action:none"></canvas>
  <button id="again" class="quiet">重新签名</button>`;

/**
 * Gives undefined for an unknown token, a staff contract or an order that is no longer live, so
 * the page and the signing turn down the same links.
 */
function contractOf(call: Call): Contract | undefined {
  const contract = contractByToken(call.text('token'));
  return contract?.signer.kind === 'member' && isLive(orders.need(contract.signer.orderId))
    ? contract
    : undefined;
}

function signing(contract: Contract): string {
  const { signer, template } = contract;
  // No pad or button here: the member is sent to the order in the app, where signing goes through
  // their session.
  if (template.requiresLogin && signer.kind === 'member') {
    return `<p>这份合同需要本人登录后签署。</p><a href="/orders/${signer.orderId}">打开 App 签署</a>`;
  }
  // The script comes last because it looks up the pad, the alert and the button as soon as it
  // runs. A contract by consent gets no pad, which the script allows for.
  return `${template.handwritten ? PAD : ''}<p role="alert" style="color:#FF2D55"></p>
    <button id="sign">${template.handwritten ? '确认签署' : '同意并签署'}</button><script>${SCRIPT}</script>`;
}

export const signPageRoutes: Routes = {
  'GET /esign/sign/:token'(call) {
    const contract = contractOf(call);
    if (!contract) {
      const body = '<article><h1>签署链接已失效</h1><p>请向门店索取新的链接。</p></article>';
      return publicPage({ title: '电子合同', body, status: 404 });
    }
    const { name } = contract.template;
    // A signed contract keeps its link while the order is live, but the link then shows only the
    // name and the time.
    const content = contract.signedAt
      ? `<h1>已完成签署</h1><p>${escapeHtml(name)} · ${dateTimeText(contract.signedAt)}</p>`
      : contractHtml(contract) + signing(contract);
    return publicPage({ title: name, body: `<article>${content}</article>` });
  },

  'POST /esign/sign/:token'(call) {
    const contract = contractOf(call) ?? refuse('签署链接已失效', 404);
    // The page offers no button for these contracts, but a request can arrive without the page, so
    // the rule is checked here too.
    if (contract.template.requiresLogin) refuse('请在 App 内登录后签署', 403);
    signContract(contract, call.text('signature'));
  },
};
