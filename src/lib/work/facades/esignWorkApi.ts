// The business's contract templates, and its contracts.
export {
  contract,
  contractLogs,
  contractMember,
  contracts,
  signContract,
  template,
  templates,
  updateTemplate,
} from '@/lib/work/esign/api';
