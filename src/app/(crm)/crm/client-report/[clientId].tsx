export { ClientReportScreen as default } from '@/features/field/client-file/screens/ClientReportScreen';
