import { Table } from './table.ts';

/** Where a customer came from. */
interface Channel {
  id: number;
  businessId: number;
  name: string;
  /** Staff cannot simply move a customer out of it. */
  locked: boolean;
}

export const channels = new Table<Channel>('渠道不存在');

export const channelsOf = channels.index((channel) => channel.businessId);
