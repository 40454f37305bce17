export { default } from '@/auth/account/DeleteAccountScreen';
