export { default } from '../sales/member-cards';
