export { ComplianceScreen as default } from '@/features/events/doctor/screens/ComplianceScreen';
