export { FlaggedReportScreen as default } from '@/features/founders/reports/flagged/FlaggedReportScreen';
