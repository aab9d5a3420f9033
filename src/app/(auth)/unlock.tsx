export { UnlockScreen as default } from '@/features/access/screens/UnlockScreen';
