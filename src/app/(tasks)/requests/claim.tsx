export { ClaimRoute as default } from '@/features/requests/screens/ClaimRoute';
