export { KpiWholeTeamScreen as default } from '@/features/targets/kpi/screens/KpiWholeTeamScreen';
