export { ProfilesTab as default } from '@/shell/home/ProfilesTab';
