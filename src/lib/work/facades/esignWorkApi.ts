// The business's contract templates, and its contracts.
export {
  getContract as contract,
  getContractLogs as contractLogs,
  getContractMember as contractMember,
  getContracts as contracts,
  getTemplate as template,
  getTemplates as templates,
  signContract,
  updateTemplate,
} from '@/lib/work/esign/api';
