export { default } from '../../sales/member-card/[id]';
