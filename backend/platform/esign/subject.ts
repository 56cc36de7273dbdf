/*
 * Serves members their electronic contracts inside the app: listing, reading, signing and
 * downloading. Every call with a session goes through `ownContracts`, which ties it to the
 * signed-in member and the store that was named. The download takes two steps, as a signed-in call
 * issues a short-lived permit, and a second address trades that permit for the PDF. The signing
 * page for customers without the app is joined in here as well.
 */
import { dateTimeText, MINUTE, now, unixSeconds } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { readSigned, sign } from '../../core/signature.ts';
import { offsetPage } from '../../http/paging.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Call, Subject } from '../../http/subject.ts';
import { contracts, contractsOfMember, signContract, type Contract } from './contracts.ts';
import { contractHtml, contractPdf, SEAL } from './document.ts';
import { signPageRoutes } from './signPage.ts';
import { seedTemplates } from './templateRecords.ts';

const LINK_LIFE = 5 * MINUTE;

interface DownloadPermit {
  contractId: number;
  expires: number;
}

const ownContracts = (call: Call) =>
  contractsOfMember(requireMember(call).id).filter(({ storeId }) => storeId === call.int('stadium_id'));

function ownContract(call: Call): Contract {
  const own = ownContracts(call);
  // The check runs against the member's own list, so another member's contract, or one from
  // another store, does not pass.
  return contracts.need(call.int('esign_id'), (contract) => own.includes(contract));
}

const summary = (contract: Contract) => ({
  esign_id: contract.id,
  esign_name: contract.template.name,
  m_sign_status: contract.signedAt ? 2 : 1,
  c_time: dateTimeText(contract.createdAt),
});

/**
 * The seal and signature fields are absent, not null, until each side has signed. For a contract
 * by consent `m_sign_url` is an empty string.
 */
const detail = (contract: Contract) => ({
  ...summary(contract),
  content: contractHtml(contract),
  need_sign: Number(contract.template.handwritten),
  ...(contract.sealedAt && { s_sign_url: SEAL }),
  ...(contract.signedAt && {
    m_sign_url: contract.signature,
    m_sign_time: unixSeconds(contract.signedAt),
    esign_url: `contracts/${contract.id}.pdf`,
  }),
});

export const esign: Subject = {
  seed: seedTemplates,
  routes: {
    ...signPageRoutes,

    'POST /v1/platform/esign/list': (call) => ({
      esigns: offsetPage(call, ownContracts(call).toReversed()).map(summary),
    }),

    'GET /v1/platform/esign/:esign_id': (call) => ({ esign: detail(ownContract(call)) }),

    'POST /v1/platform/esign/sign': (call) => signContract(ownContract(call), call.text('m_sign_url')),

    'POST /v1/platform/esign/:esign_id/download-link'(call) {
      const { id, signedAt } = ownContract(call);
      if (!signedAt) refuse('合同尚未签署');
      // The permit carries its own expiry under the signature, so nothing has to be stored for it.
      const permit: DownloadPermit = { contractId: id, expires: now() + LINK_LIFE };
      return { path: `/v1/platform/esign-download/${sign(permit)}` };
    },

    // Opened by a browser or a viewer, which has no session: having the short-lived link is enough.
    'GET /v1/platform/esign-download/:permit'(call) {
      const permit = readSigned<DownloadPermit>(call.text('permit'));
      // The expiry must still lie ahead: at exactly five minutes the link is already dead.
      const contract = permit && permit.expires > now() ? contracts.get(permit.contractId) : undefined;
      if (!contract?.signedAt) refuse('下载链接已失效', 403);
      // The PDF is a plain ASCII string, so sending it as text keeps the byte offsets in its table
      // right.
      return new Response(contractPdf(contract, contract.signedAt), {
        headers: {
          'content-type': 'application/pdf',
          'content-disposition': `inline; filename="contract-${contract.id}.pdf"`,
        },
      });
    },
  },
};
