export { OutsideInvoiceRoute as default } from '@/features/requests/screens/OutsideInvoiceRoute';
