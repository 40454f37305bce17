export { default } from '@/me/feedback/FeedbackScreen';
