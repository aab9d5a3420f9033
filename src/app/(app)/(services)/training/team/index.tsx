export { TeamScreen as default } from '@/features/training/team/screens/TeamScreen';
