export { TourStep as default } from '@/features/access/screens/TourStep';
