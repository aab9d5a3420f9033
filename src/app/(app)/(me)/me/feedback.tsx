export { FeedbackScreen as default } from '@/features/me/screens/FeedbackScreen';
