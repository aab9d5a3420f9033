export { ListPage as default } from '@/shell/dev/ListPage';
