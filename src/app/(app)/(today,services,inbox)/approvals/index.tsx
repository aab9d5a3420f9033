export { ApprovalsRoute as default } from '@/features/inbox/screens/ApprovalsRoute';
