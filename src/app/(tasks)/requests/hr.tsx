export { AskHrRoute as default } from '@/features/requests/screens/AskHrRoute';
