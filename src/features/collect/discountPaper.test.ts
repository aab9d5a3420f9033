import { expect, test } from 'vitest';

import { discountPaperHtml, discountPaperName } from './discountPaper';

const discount = {
  id: 57,
  customer: '<img src=x onerror=alert(1)>',
  cust_acc: '10/2',
  at: '2026-03-01T21:30:00Z',
  owed_iqd: 1_000_000,
  paying_iqd: 800_000,
  current_pct: 2,
  wanted_pct: 7.5,
  approved_pct: 0,
  discount_iqd: 0,
  remaining_after_iqd: 200_000,
  decided_by: 'باسم',
};

test('the paper says what was approved, and runs nothing', () => {
  const html = discountPaperHtml(
    { discount, approver: null, signature: 'https://tarvo.example/s.png' },
    '2026-03-05T14:30:00',
  );
  expect(html).toContain('&lt;img src=x onerror=alert(1)&gt;');
  expect(html).toContain('<bdi>0%</bdi> — <bdi>0 د.ع</bdi>'); // nothing was approved, which is not the same as missing
  expect(html).toContain('<bdi>02/03/2026</bdi>');
  expect(html).toContain('Print Date: 05/03/2026 14:30:00');
  expect(html).toContain('بدون توقيع محفوظ');
  expect(html.match(/<img/g)).toHaveLength(1); // the logo
});

test('a signature, a note and a missing approval', () => {
  const signature = 'data:image/png;base64,AAAA';
  const paper = {
    discount: { ...discount, approved_pct: undefined, owner_note: 'نعم' },
    approver: 'باسم جواد',
    signature,
  };
  expect(discountPaperHtml(paper, '2026-03-05')).toMatch(/<bdi>7\.5%<\/bdi>[^]*باسم جواد[^]*base64,AAAA[^]*نعم/);
  expect(discountPaperName(paper)).toBe('DISC-57.pdf');
});
