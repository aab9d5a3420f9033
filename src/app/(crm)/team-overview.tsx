export { TeamOverviewScreen as default } from '@/features/field/home/screens/TeamOverviewScreen';
