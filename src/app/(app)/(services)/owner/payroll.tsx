export { OwnerPayrollRoute as default } from '@/features/payroll/owner/screens/OwnerPayrollScreen';
