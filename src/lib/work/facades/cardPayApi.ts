// What the sale and the checkout of a card need beyond `salesApi`.
export {
  getContractTemplates as esignTemplates,
  getPayDiscount as payDiscount,
  getSellers as sellers,
  setPayDiscount,
} from '@/lib/work/checkout/cardPayApi';
export { topUpCard as recharge } from '@/lib/work/checkout/sale/api';
export { getCardInvoice as invoiceDetail } from '@/lib/work/invoices/api';
export { getCoaches as coaches } from '@/lib/work/members/api';
