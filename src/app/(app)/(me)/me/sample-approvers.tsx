export { ApproversScreen as default } from '@/features/me/screens/ApproversScreen';
