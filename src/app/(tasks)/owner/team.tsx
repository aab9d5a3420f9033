export { TeamScreen as default } from '@/features/hr/owner-month/screens/TeamScreen';
