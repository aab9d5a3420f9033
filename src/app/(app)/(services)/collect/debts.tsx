export { CollectDebtsScreen as default } from '@/features/collect/team/CollectDebtsScreen';
