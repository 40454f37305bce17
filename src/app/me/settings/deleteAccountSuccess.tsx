export { default } from '@/auth/account/DeleteAccountSuccessScreen';
