export { AdminAreaPage as default } from '@/shell/dev/AdminAreaPage';
