export { CollectWholesalersScreen as default } from '@/features/collect/tabs/CollectWholesalersScreen';
