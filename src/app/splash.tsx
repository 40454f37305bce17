export { SplashPage as default } from '@/shell/splash/SplashPage';
