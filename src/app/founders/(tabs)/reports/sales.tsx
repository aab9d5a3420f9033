export { SalesReportScreen as default } from '@/features/founders/reports/sales/SalesReportScreen';
