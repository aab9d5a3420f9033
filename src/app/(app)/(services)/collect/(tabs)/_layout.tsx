export { CollectTabsLayout as default } from '@/features/collect/tabs/CollectTabsLayout';
