import { Table } from '../../core/table.ts';
import type { Analysis } from './analysis.ts';
import type { Conversation } from './conversations.ts';

export const TEL_STATUS = { on: 1, off: 2 } as const;

export const PROVIDER_400 = 'sunke400';

/** A phone number that the provider opened for a business. */
export interface Host {
  id: number;
  businessId: number;
  storeId: number;
  number: string;
  provider: string;
  remark: string;
  /** Null until someone has set the number up; it rings all the same. */
  status: number | null;
  staffId: number | null;
}

/** On a 400 number: one key of its voice menu. */
export interface Extension {
  id: number;
  hostId: number;
  storeId: number;
  key: number;
  name: string;
  remark: string;
  status: number;
  staffId: number | null;
  /** Who answers on an ordinary host. */
  users: { staffId: number; weight: number }[];
  /** Who answers on a 400 number. Only the web console changes them. */
  agents: { staffId: number | null; status: number }[];
}

export interface PhoneCall {
  id: number;
  storeId: number;
  direction: 'in' | 'out';
  ourNo: string;
  customerNo: string;
  /** Who handled it. */
  staffId: number | null;
  leadId: number | null;
  fileId: number | null;
  startedAt: number;
  ringSeconds: number;
  /** 0 when nobody answered. */
  talkSeconds: number;
  endStatus: string;
  hungUpSide: 'user' | 'seat';
  satisfaction: string;
  recording: Conversation | null;
  analysis: Analysis | null;
}

export const hosts = new Table<Host>('号码不存在');
export const extensions = new Table<Extension>('分机不存在，或不在当前门店');
export const phoneCalls = new Table<PhoneCall>('呼叫记录不存在', 70_001);

export const callsAt = phoneCalls.index((call) => call.storeId);

export const is400 = (host: Host) => host.provider === PROVIDER_400;
