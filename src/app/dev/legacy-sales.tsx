export { LegacySalesPage as default } from '@/shell/dev/LegacySalesPage';
