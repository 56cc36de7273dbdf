export { redirectSystemPath } from '@/lib/startup/incomingLinks';
