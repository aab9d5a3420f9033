export { EgoSharesScreen as default } from '@/features/reports/feed/screens/EgoSharesScreen';
