export { IncentiveFormScreen as default } from '@/features/requests/rq/screens/IncentiveFormScreen';
