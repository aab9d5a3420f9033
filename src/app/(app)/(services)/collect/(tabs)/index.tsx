export { CollectHomeScreen as default } from '@/features/collect/tabs/CollectHomeScreen';
