export { RegisterScreen as default } from '@/features/inbox/screens/RegisterScreen';
