// What the sale and the checkout of a card need beyond `salesApi`.
export { esignTemplates, payDiscount, sellers, setPayDiscount } from '@/lib/work/checkout/cardPayApi';
export { rechargeCard } from '@/lib/work/checkout/sale/api';
export { cardInvoice } from '@/lib/work/invoices/api';
export { coaches } from '@/lib/work/members/api';
