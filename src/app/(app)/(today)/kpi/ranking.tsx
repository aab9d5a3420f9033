export { KpiRankingScreen as default } from '@/features/targets/kpi/screens/KpiRankingScreen';
