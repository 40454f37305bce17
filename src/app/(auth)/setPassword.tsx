export { default } from '@/auth/screens/SetPassword';
