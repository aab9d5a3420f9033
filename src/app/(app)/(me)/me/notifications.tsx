export { NotificationsScreen as default } from '@/features/me/screens/NotificationsScreen';
