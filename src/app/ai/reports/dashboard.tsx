export { default } from '@/chart/dashboard/Dashboard';
