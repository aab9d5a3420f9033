export { SyncQueueScreen as default } from '@/features/me/screens/SyncQueueScreen';
