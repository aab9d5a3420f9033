export { KitPage as default } from '@/shell/dev/KitPage';
