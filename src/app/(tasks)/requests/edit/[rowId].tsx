export { EditRoute as default } from '@/features/requests/screens/EditRoute';
