export { ReviewersScreen as default } from '@/features/field/team-visits/screens/ReviewersScreen';
