/*
 * Reads the contracts that a staff member has to sign and works out their order, count, pill and
 * note. The status alone does not tell who still has to act: a pending contract with
 * customerSignedAt waits for the company, one without it waits for the staff member.
 * awaitsMySignature draws that line, and the count and the pill rely on it. withReply merges the
 * partial answer to a signing back into a contract.
 */
import { joined } from '@/lib/format/text';
import { num, oneFlag, text, type Raw } from '@/lib/read/fields';
import { colors } from '@/lib/theme/tokens';
import { humanDateTime } from '@/lib/work/kit/dates';
import type { StatusPill } from '@/lib/work/kit/statusTint';

/** A contract that the company sent the staff member to sign. */
export interface MyContract {
  id: number;
  title: string;
  /** HTML. */
  content: string;
  /** Pending until both sides have signed. */
  status: number;
  /** It is signed by hand. */
  needSignSnapshot: boolean;
  sellerName: string;
  createdAt: string;
  /**
   * Empty until the staff member signs; the checks below rely on that.
   */
  customerSignedAt: string;
  merchantSignedAt: string;
  voidReason: string;
}

/**
 * Any other status is neither pending nor in force: it gets the unknown pill and an empty note.
 */
const STATUS = { pending: 1, signed: 2, voided: 3 };

const MY_CONTRACT_STATUS: Partial<Record<number, StatusPill>> = {
  [STATUS.pending]: { text: '待签署', tint: colors.amber },
  [STATUS.signed]: { text: '已签署', tint: colors.primary },
  [STATUS.voided]: { text: '已作废', tint: colors.inkTertiary },
};

export const parseMyContract = (raw: Raw): MyContract => ({
  id: num(raw.id),
  title: text(raw.title),
  content: text(raw.content),
  status: num(raw.status),
  needSignSnapshot: oneFlag(raw.needSignSnapshot),
  sellerName: text(raw.sellerName),
  createdAt: text(raw.createdAt),
  customerSignedAt: text(raw.customerSignedAt),
  merchantSignedAt: text(raw.merchantSignedAt),
  voidReason: text(raw.voidReason),
});

/** The contract, updated with the fields of a reply. */
export const withReply = (contract: MyContract, reply: Raw) =>
  parseMyContract({ ...contract, needSignSnapshot: Number(contract.needSignSnapshot), ...reply });

const isPending = ({ status }: MyContract) => status === STATUS.pending;

export const isInForce = ({ status }: MyContract) => status === STATUS.signed;

/** One that only waits for the company's seal is pending too, but must not be signed again. */
export const awaitsMySignature = (contract: MyContract) => isPending(contract) && !contract.customerSignedAt;

/**
 * Filtering twice keeps the given order inside both groups and leaves the input array untouched.
 */
export const sortMyContracts = (contracts: readonly MyContract[]) => [
  ...contracts.filter(isPending),
  ...contracts.filter((contract) => !isPending(contract)),
];

/**
 * Contracts that are not loaded yet count as 0.
 */
export const pendingContractCount = (contracts?: readonly MyContract[] | null) =>
  contracts?.filter(awaitsMySignature).length ?? 0;

export function myContractPill(contract: MyContract, unknownTint: string): StatusPill {
  // This has to come before the table, which would still call a contract unsigned after the staff
  // member has signed.
  if (isPending(contract) && !awaitsMySignature(contract)) return { text: '待公司盖章', tint: colors.amber };
  return MY_CONTRACT_STATUS[contract.status] ?? { text: '未知', tint: unknownTint };
}

export const pushedLine = ({ sellerName, createdAt }: MyContract) =>
  joined([sellerName, `推送于 ${humanDateTime(createdAt)}`]);

/**
 * Voided is tested first, because such a contract may still carry signing dates. An unsigned
 * pending contract gets an empty note.
 */
export function myContractNote(contract: MyContract): string {
  const { status, customerSignedAt, merchantSignedAt, voidReason } = contract;
  // The colon appears only when there is a reason to put after it.
  if (status === STATUS.voided) return joined(['合同已作废', voidReason], '：');
  if (!isInForce(contract)) {
    return isPending(contract) && customerSignedAt ? '本人已签署，等公司盖章确认' : '';
  }
  // A signed status does not by itself mean that the seal is there, so its date decides the
  // wording.
  const seal = merchantSignedAt ? `公司已于 ${humanDateTime(merchantSignedAt)} 盖章` : '等公司盖章确认';
  return `本人已于 ${humanDateTime(customerSignedAt)} 签署，${seal}`;
}
