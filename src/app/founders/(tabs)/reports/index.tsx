export { ReportsHubScreen as default } from '@/features/founders/reports/hub/ReportsHubScreen';
