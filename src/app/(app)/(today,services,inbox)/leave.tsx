export { LeaveScreen as default } from '@/features/requests/screens/LeaveScreen';
