export { ReviewIdeaScreen as default } from '@/features/team/reviews/screens/ReviewIdeaScreen';
