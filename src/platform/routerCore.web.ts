export { routerCore } from './routerCore.native';
