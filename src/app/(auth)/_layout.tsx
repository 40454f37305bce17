export { default } from '@/auth/screens/AuthLayout';
