export { device } from './device.native';
