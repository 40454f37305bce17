export { mediaPickers } from './mediaPickers.native';
