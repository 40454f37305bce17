export { default } from '@/me/feedback/FeedbackSuccessScreen';
