export { UploadRoute as default } from '@/features/payroll/hr-documents/screens/UploadScreen';
