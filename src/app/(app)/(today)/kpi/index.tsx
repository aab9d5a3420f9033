export { KpiDetailScreen as default } from '@/features/targets/kpi/screens/KpiDetailScreen';
