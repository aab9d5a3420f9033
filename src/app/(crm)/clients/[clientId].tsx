export { ClientSummaryScreen as default } from '@/features/field/client-file/screens/ClientSummaryScreen';
