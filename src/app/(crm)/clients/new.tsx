export { NewClient as default } from '@/features/field/client-desk/screens/NewClient';
