export { BindEmailScreen as default } from '@/auth/account/BindScreen';
