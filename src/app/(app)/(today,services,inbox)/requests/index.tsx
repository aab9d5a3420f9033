export { MyRequestsScreen as default } from '@/features/requests/screens/MyRequestsScreen';
