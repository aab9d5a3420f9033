export { AddApproverScreen as default } from '@/features/me/screens/AddApproverScreen';
