export { PendingScreen as default } from '@/features/design/studio/PendingScreen';
