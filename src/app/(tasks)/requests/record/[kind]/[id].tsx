export { ApprovalRecordScreen as default } from '@/features/documents/screens/ApprovalRecordScreen';
