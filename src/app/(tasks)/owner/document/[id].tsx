export { DocumentRoute as default } from '@/features/documents/screens/DocumentRoute';
