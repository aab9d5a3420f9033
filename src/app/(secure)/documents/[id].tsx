export { DocumentRoute as default } from '@/features/payroll/hr-documents/screens/DocumentScreen';
