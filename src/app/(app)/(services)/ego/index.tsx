export { EgoHomeScreen as default } from '@/features/reports/feed/screens/EgoHomeScreen';
