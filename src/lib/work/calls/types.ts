import { nestedName, num, numberOrNull, record, records, text, type Raw } from '@/lib/read/fields';

/** What host numbers and extensions have in common. */
const parseLine = (raw: Raw) => ({
  id: num(raw.id),
  /** The host's phone number. */
  number: text(raw.number),
  provider: text(raw.provider),
  stadiumId: numberOrNull(raw.stadiumId),
  stadiumName: text(raw.stadiumName),
  userId: numberOrNull(raw.userId),
  /** The default user's. */
  userName: nestedName(raw.defaultUser) || text(raw.userName),
});

export const parseCallNumber = (raw: Raw) => ({
  ...parseLine(raw),
  telRemark: text(raw.telRemark),
  telStatus: numberOrNull(raw.telStatus),
});
export type CallNumber = ReturnType<typeof parseCallNumber>;

/** Someone who answers an ordinary extension: the larger the weight, the more calls. */
export interface ExtensionUser {
  userId: number | null;
  weights: string;
  name: string;
}

/** Someone whose phone rings for a key of a 400 number. */
export interface ExtensionAgent {
  id: number;
  status: number;
  name: string;
}

const textOrNull = (value: unknown) => (value == null ? null : text(value));

export const parseCallExtension = (raw: Raw) => ({
  ...parseLine(raw),
  numberId: numberOrNull(raw.numberId),
  extensionIndex: text(raw.extensionIndex),
  ext: textOrNull(raw.ext),
  ivrKey: textOrNull(raw.ivrKey),
  extName: text(raw.extName),
  remark: text(raw.remark),
  status: numberOrNull(raw.status),
  users: records(raw.users).map((one): ExtensionUser => ({
    userId: numberOrNull(one.userId),
    weights: text(one.weights),
    name: nestedName(one.user),
  })),
  agents: records(raw.agents).map((one): ExtensionAgent => ({
    id: num(one.id),
    status: num(one.status),
    name: nestedName(one.user),
  })),
});
export type CallExtension = ReturnType<typeof parseCallExtension>;

/** A model wrote it, so any field may be missing or of another type: `callAiView` reads it. */
export type CallAiResult = Raw;

/** Providers differ in what they report, so the rules guard each field themselves. */
export type CallRecord = Raw & { id: number; memberId: number | null; ai: CallAiResult | null };

export const parseCallRecord = (raw: Raw): CallRecord => ({
  ...raw,
  id: num(raw.id),
  memberId: numberOrNull(raw.memberId),
  ai: raw.ai ? record(raw.ai) : null,
});
