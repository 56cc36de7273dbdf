// Courts and their lights, plays and tournaments.
export { minToHHMM as minHm } from '@/lib/format/time';
export {
  confirmSpaceCash,
  getSpaceOrderCardQuote as spaceOrderCardQuote,
  getSpaceOrderCards as spaceOrderCards,
  getSpaceOrderCoupons as spaceOrderCoupons,
  getSpaceOrderPaymentOptions as spaceOrderPaymentOptions,
  getSpaceOrderUnionOptions as spaceOrderUnionOptions,
  paySpaceByCard as paySpaceOrderByCard,
  setSpaceOrderArrivalPay,
  setSpaceOrderCoupon,
  setSpaceOrderManualDiscount,
} from '@/lib/work/checkout/spaceOrderApi';
export {
  bookSpaces,
  bookSpacesBatch,
  cancelSpaceOrder,
  closeLight as closeSpaceLight,
  getLights as spaceLights,
  getResourceDetail as resourceDetail,
  getSpaceAvailability as spaceAvailability,
  getSpaceOrder as spaceOrderDetail,
  getSpaceOrderLogs as spaceOrderLogs,
  getSpaceOrders as spaceOrders,
  getSpaceOrders as spaceOrdersPage,
  getSpacePaymentCards as spacePaymentCards,
  getSpaces as spaces,
  lockSpaces,
  lockSpacesBatch,
  openLight as openSpaceLight,
  quoteSpaces,
  requestRefund,
  unlockSpaces,
  withdrawRefund,
} from '@/lib/work/courts/api';
export {
  cancelPlayWaitlist,
  enrollPlay,
  getPlayOrders as playOrders,
  getPlays as plays,
} from '@/lib/work/plays/api';
export { SLOT_STATUS } from '@/lib/work/courts/labels';
export {
  cancelTournament,
  cancelTournamentEntry,
  getPlayerStats as playerStats,
  getTournamentEntries as tournamentEntries,
  getTournamentLeaderboard as tournamentLeaderboard,
  getTournamentRules as tournamentRules,
  getTournaments as tournaments,
  judgeLevel,
  publishTournament,
  submitLevelSurvey,
  updateTournament,
} from '@/lib/work/tournaments/api';
