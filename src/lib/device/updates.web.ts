export { updatesOff as updates } from './updates.off';
