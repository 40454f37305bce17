export { BindPhoneScreen as default } from '@/auth/account/BindScreen';
