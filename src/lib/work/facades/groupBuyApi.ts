// Group buying.
export { orderState, paymentTypes } from '@/lib/work/checkout/api';
export {
  cancelGroupOrder,
  cancelTeam,
  deleteTeam,
  finishTeam,
  groupActivities,
  groupConfigs,
  groupOrder,
  groupOrderLogs,
  groupOrders,
  joinTeam,
  orderBalance,
  shareCode,
} from '@/lib/work/groupbuy/api';
