export { default } from '../../sales/member/[id]';
