export { FieldReportScreen as default } from '@/features/founders/reports/field/FieldReportScreen';
