export { CrmLayout as default } from '@/features/field/client-file/screens/CrmLayout';
