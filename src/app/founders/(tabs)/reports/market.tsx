export { MarketReportScreen as default } from '@/features/founders/reports/market/MarketReportScreen';
