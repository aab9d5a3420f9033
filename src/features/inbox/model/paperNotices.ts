import { lookUp } from '@/core/feature/lookUp';
import { isolateNumber } from '@/core/format/bidi';
import type { TextKey } from '@/core/lang/i18n';
import { PAYROLL_APPROVED_KIND, PAYROLL_READY_KIND } from '@/features/payroll/links';

import { type Builders, itemText } from './notice';

const DOCUMENTS: Readonly<Record<string, TextKey>> = {
  contract: 'inbox.doc_cat_contract',
  id: 'inbox.doc_cat_id',
  policy: 'inbox.doc_cat_policy',
};

/** Payslips, documents and targets. */
export const paperNotices: Builders = {
  'payslip.ready'({ month, count, say }) {
    const name = month();
    const key = (count('revision') ?? 0) > 0 ? 'inbox.payslip_month_corrected_ready' : 'inbox.payslip_month_ready';
    return itemText('stone', 'wallet', name && say(key, { month: name }));
  },
  [PAYROLL_READY_KIND]: ({ text, say }) =>
    itemText('amber', 'wallet', say('inbox.payroll_month_ready', { month: isolateNumber(text('month') ?? '') })),
  [PAYROLL_APPROVED_KIND]: ({ text, say }) =>
    itemText('green', 'wallet', say('inbox.payroll_month_approved', { month: isolateNumber(text('month') ?? '') })),
  'document.added'({ item, text, words, say }) {
    const own = item.params['payroll_sensitive'] ? null : words('title');
    const title = own ?? say(lookUp(DOCUMENTS, text('category')) ?? 'inbox.doc_cat_other');
    return itemText('blue', 'doc', title && say('inbox.hr_added_document', { title }));
  },
  'targets.unset'({ targetsV2, month, words, say }) {
    const name = month();
    const brand = words('brand_name') ?? words('brand');
    const title = brand
      ? say('inbox.targets_unset', { month: name, brand })
      : say('inbox.targets_unset_no_brand', { month: name });
    // without the newer screens they are set elsewhere
    return itemText('amber', 'alert', name && title, targetsV2 ? say('inbox.targets_unset_body') : null);
  },
};
