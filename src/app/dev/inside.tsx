export { InsidePage as default } from '@/shell/dev/InsidePage';
