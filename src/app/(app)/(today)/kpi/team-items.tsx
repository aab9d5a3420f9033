export { TeamItemsScreen as default } from '@/features/targets/kpi/screens/TeamItemsScreen';
