export { EgoCustomersScreen as default } from '@/features/reports/feed/screens/EgoCustomersScreen';
