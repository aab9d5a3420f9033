export { FmsFormScreen as default } from '@/features/requests/to-owner/screens/FmsFormScreen';
