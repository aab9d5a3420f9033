export { FmsFormScreen as default } from '@/features/requests/rq/screens/FmsFormScreen';
