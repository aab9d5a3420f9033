export { InboxRoute as default } from '@/features/inbox/screens/InboxRoute';
