export { LeaveFormRoute as default } from '@/features/requests/screens/LeaveFormRoute';
