import type { CollectReceipt } from '../data/accountReads';

export const sampleReceipt = (): CollectReceipt => ({
  id: 0,
  pay_no: 'TEST-0001',
  at: new Date().toISOString(),
  cust_acc: '1234',
  customer: 'صيدلية الاختبار - بغداد الكرادة',
  collector: 'محصل تجريبي',
  total_iqd: 1_250_000,
  discount_iqd: 25_000,
  received_iqd: 1_000_000,
  remaining_after_iqd: 225_000,
  note: 'هذه طباعة تجريبية',
  status: 'pending',
  items: [
    { key: 'a', no: '10452', date: '2026-11-02', full: true, amount_iqd: 750_000 },
    { key: 'b', no: '10533', date: '2026-11-19', full: false, amount_iqd: 250_000 },
  ],
});
