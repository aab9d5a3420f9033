export { TargetsReportScreen as default } from '@/features/founders/reports/targets/TargetsReportScreen';
