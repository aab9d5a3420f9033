export { FirstPage as default } from '@/shell/FirstPage';
