export { TeamReportRoute as default } from '@/features/hr/team-report/screens/TeamReportRoute';
