export { DrillScreen as default } from '@/features/founders/reports/drill/DrillScreen';
