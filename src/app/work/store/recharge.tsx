export { default } from '../sales/recharge';
