export { default } from '@/me/memory/MemorySettingsScreen';
