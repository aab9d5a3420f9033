export { HrReportScreen as default } from '@/features/founders/reports/hr/HrReportScreen';
