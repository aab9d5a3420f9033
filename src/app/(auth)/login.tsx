export { LoginRoute as default } from '@/features/access/screens/LoginRoute';
