export { default } from '../sales/members';
