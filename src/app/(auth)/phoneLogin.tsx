export { default } from '@/auth/screens/PhoneLogin';
