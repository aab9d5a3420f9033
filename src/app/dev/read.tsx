export { ReadPage as default } from '@/shell/dev/ReadPage';
