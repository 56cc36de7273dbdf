export { AnyFunction as default } from '../AnyFunction';
