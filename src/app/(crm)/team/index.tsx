export { TeamScreen as default } from '@/features/field/home/screens/TeamScreen';
