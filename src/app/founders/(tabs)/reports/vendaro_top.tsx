export { VendaroTopReportScreen as default } from '@/features/founders/reports/top/VendaroTopReportScreen';
