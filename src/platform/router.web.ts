export { router } from './router.native';
