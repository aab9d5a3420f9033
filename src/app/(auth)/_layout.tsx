export { AuthLayout as default } from '@/features/access/screens/AuthLayout';
