export { RequestDetailRoute as default } from '@/features/requests/screens/RequestDetailRoute';
