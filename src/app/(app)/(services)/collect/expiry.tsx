export { CollectExpiryScreen as default } from '@/features/collect/tabs/CollectExpiryScreen';
