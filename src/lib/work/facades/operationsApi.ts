// What channel operations work with.
export {
  addRecord,
  channelPerformance,
  channelPerformanceCards,
  conversions,
  correctCustomerChannel,
  drillCustomers,
  drillTrials,
  operationsHistory,
  operationsOptions,
  operationsOverview,
  operationsRecords,
  operationsReports,
  saveRecord,
  saveReport,
} from '@/lib/work/operations/api';
