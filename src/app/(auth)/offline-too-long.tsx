export { OfflineTooLongScreen as default } from '@/features/access/screens/OfflineTooLongScreen';
