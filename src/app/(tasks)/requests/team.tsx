export { TeamRequestScreen as default } from '@/features/requests/team/screens/TeamRequestScreen';
