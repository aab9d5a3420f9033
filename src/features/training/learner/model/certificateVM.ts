/*
 * Shapes one certificate for its screen: headings, names, a list of facts and, where it can be
 * had, the link to the paper. Whatever has no value is left out or null, so the screen need not
 * check the status itself.
 */
import { isolate } from '@/core/format/bidi';
import { pct } from '@/core/format/figures';
import type { ViewContext } from '@/core/format/viewContext';
import { dayMonth } from '@/core/format/when';
import { documentPath } from '@/features/payroll/links';

import type { CertificateDetail } from '../../data/courses';
import { text } from '../../kit/words';

/** `documents`: the employee's documents are open to them, and the paper lies there. */
export function certificateVM(ctx: ViewContext, certificate: CertificateDetail, { documents }: { documents: boolean }) {
  const { t } = ctx;
  const isIssued = certificate.status === 'issued';
  // Any of these values may be missing; the `flatMap` below drops such a fact together with its
  // label. The `&&` lets an empty number stay falsy, so it is dropped too.
  const facts = [
    { key: 'date', label: t('training.cert_date'), value: dayMonth(ctx, certificate.issued_on) },
    { key: 'score', label: t('training.cert_score'), value: pct(ctx, certificate.score_pct) },
    { key: 'number', label: t('training.cert_no'), value: certificate.number && isolate(certificate.number) },
  ];
  // Three things must hold for a link: the certificate is issued, documents are open to the
  // employee, and there is a document id. The `saved` line depends on the first alone.
  const paper = isIssued && documents ? certificate.document_id : null;
  return {
    title: t('training.course_complete'),
    saved: isIssued ? t('training.cert_saved') : null,
    kicker: t('training.cert_of_completion'),
    name: text(ctx, certificate.name),
    course: text(ctx, certificate.course_title),
    facts: facts.flatMap(({ value, ...fact }) => (value ? [{ ...fact, value }] : [])),
    pdf: paper ? { label: t('training.save_pdf'), target: documentPath(paper) } : null,
  };
}
export type Certificate = ReturnType<typeof certificateVM>;
