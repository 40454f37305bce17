export { default } from '@/auth/account/VerifyCodeScreen';
