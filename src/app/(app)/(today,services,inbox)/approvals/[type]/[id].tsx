export { ReviewRoute as default } from '@/features/inbox/screens/ReviewRoute';

export const dockMode = 'task';
