export { DocumentsRoute as default } from '@/features/payroll/hr-documents/screens/DocumentsScreen';
