export { PayrollRoute as default } from '@/features/payroll/payslips/screens/PayrollScreen';
