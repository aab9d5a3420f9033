export { SavedReportsScreen as default } from '@/features/founders/reports/library/SavedReportsScreen';
