export {
  createExtension,
  deleteExtension,
  getCallNumbers as numbers,
  getCallRecord as record,
  getCallRecords as records,
  getExtensions as extensions,
  transcribeCall as transcribe,
  updateCallNumber as updateNumber,
  updateExtension,
} from '@/lib/work/calls/api';
export { getStaff as staff } from '@/lib/work/hq/api';
