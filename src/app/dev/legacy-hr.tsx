export { LegacyHrPage as default } from '@/shell/dev/LegacyHrPage';
