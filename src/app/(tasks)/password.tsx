export { PasswordScreen as default } from '@/features/me/screens/PasswordScreen';
