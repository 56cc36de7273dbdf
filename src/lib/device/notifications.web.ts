export { notificationsOff as notifications } from './notifications.off';
