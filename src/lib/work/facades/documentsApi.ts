// The approvals of finance: documents, cost handoffs and leases.
export {
  addDocumentRemark,
  addDocumentSigners,
  createFinanceDocument,
  documentFile,
  financeDocOptions,
  financeDocuments,
  financePlan,
  flowPeople,
  recordDocumentPayout,
  returnDocument,
  reviewDocument,
  settleDocumentCost,
  supplementDocument,
  transferDocument,
  withdrawDocument,
} from '@/lib/work/documents/api';
export {
  costHandoffs,
  reviewCostHandoff,
  submitCostHandoff,
  withdrawCostHandoff,
} from '@/lib/work/documents/handoffs/api';
export { leaseContracts, leasePlans } from '@/lib/work/documents/leases/api';
