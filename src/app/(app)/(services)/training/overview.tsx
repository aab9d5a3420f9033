export { OverviewScreen as default } from '@/features/training/team/screens/OverviewScreen';
