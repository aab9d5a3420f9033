export { NotificationsStep as default } from '@/features/access/screens/NotificationsStep';
