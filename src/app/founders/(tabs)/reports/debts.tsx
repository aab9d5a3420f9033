export { DebtsReportScreen as default } from '@/features/founders/reports/debts/DebtsReportScreen';
