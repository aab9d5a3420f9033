export { ReviewListScreen as default } from '@/features/team/reviews/screens/ReviewListScreen';
