export { StockReportScreen as default } from '@/features/founders/reports/stock/StockReportScreen';
