export { ChangePasswordScreen as default } from '@/features/access/screens/ChangePasswordScreen';
