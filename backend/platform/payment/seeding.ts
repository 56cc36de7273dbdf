// The ways in which seeds pay their orders.
import { payByCard } from '../cards/paying.ts';
import { payOrder, type Order } from '../../core/ledger.ts';

export const byWechat = (order: Order) => order.state === 'paid' || payOrder(order, { method: 'wechat' });

export const byCard = (cardId: number) => (order: Order) => payByCard(order, cardId);
