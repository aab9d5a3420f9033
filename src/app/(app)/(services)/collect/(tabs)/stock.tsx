export { CollectStockScreen as default } from '@/features/collect/tabs/CollectStockScreen';
