export { PharmaciesReportScreen as default } from '@/features/founders/reports/pharmacies/PharmaciesReportScreen';
