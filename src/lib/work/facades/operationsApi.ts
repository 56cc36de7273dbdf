// What channel operations work with.
export {
  addRecords as batch,
  correctCustomerChannel,
  getChannelPerformance as channelPerformance,
  getChannelPerformanceCards as channelPerformanceCards,
  getConversions as conversions,
  getDrillCustomers as drillCustomers,
  getDrillTrials as drillTrials,
  getHistory as history,
  getOptions as options,
  getOverview as overview,
  getRecords as records,
  getReports as reports,
  saveRecord as save,
  saveReport,
} from '@/lib/work/operations/api';
