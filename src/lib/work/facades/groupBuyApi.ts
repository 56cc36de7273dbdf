// Group buying.
export { getOrder as payOrder, getPaymentTypes as paymentTypes } from '@/lib/work/checkout/api';
export {
  cancelGroupOrder as cancelOrder,
  cancelTeam,
  createShareCode as shareCode,
  deleteTeam,
  finishTeam as finish,
  getActivities as activities,
  getConfigs as configs,
  getGroupOrder as order,
  getGroupOrderLogs as logs,
  getGroupOrders as orders,
  joinTeam as join,
  orderBalance as balance,
} from '@/lib/work/groupbuy/api';
