export { DetailsScreen as default } from '@/features/me/screens/DetailsScreen';
