export { NewsAttachmentRoute as default } from '@/features/news/screens/NewsAttachmentRoute';
