export { IncentiveFormScreen as default } from '@/features/requests/to-owner/screens/IncentiveFormScreen';
