export { CollectSearchScreen as default } from '@/features/collect/tabs/CollectSearchScreen';
