export { OfflineScreen as default } from '@/features/me/screens/OfflineScreen';
