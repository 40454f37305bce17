export { default } from '@/me/invite/InviteScreen';
