export { PayslipRoute as default } from '@/features/payroll/payslips/screens/PayslipScreen';
