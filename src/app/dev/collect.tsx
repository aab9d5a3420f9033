export { CollectDemoPage as default } from '@/shell/dev/CollectDemoPage';
