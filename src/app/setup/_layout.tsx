export { SetupLayout as default } from '@/features/access/screens/SetupLayout';
