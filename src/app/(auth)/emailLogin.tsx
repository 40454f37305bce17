export { default } from '@/auth/screens/EmailLogin';
