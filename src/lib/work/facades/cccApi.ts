export {
  callNumbers,
  callRecord,
  callRecords,
  createExtension,
  deleteExtension,
  extensions,
  transcribeCall,
  updateCallNumber,
  updateExtension,
} from '@/lib/work/calls/api';
export { staff } from '@/lib/work/hq/api';
