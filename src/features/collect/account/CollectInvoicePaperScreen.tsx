/*
 * Shows the printable paper of one invoice and lets it be shared. The paper component supplies the
 * moment to both the preview and the share callback, and the page supplies the loaded invoice.
 */
import { useNav } from '@/core/feature/useNav';
import { baghdadDay } from '@/core/format/days';
import { StampedPaper } from '@/ui/paper/StampedPaper';

import { useCollectInvoice } from '../data/accountReads';
import { Page } from '../kit/Page';
import { useCollect } from '../kit/useCollect';
import { viewerLabels } from '../kit/useExport';
import { collectInvoicePath } from '../links';
import { invoicePdfHtml, shareInvoicePdf } from '../papers/invoicePaper';

export function CollectInvoicePaperScreen({ invKey }: { invKey: string }) {
  const { t } = useCollect();
  const back = collectInvoicePath(invKey);
  // Closing the paper and the page's own back link are given the same invoice path.
  const nav = useNav(false, back);
  const query = useCollectInvoice(invKey);
  // The day the data was fetched, which the paper receives separately from the moment it is
  // stamped.
  const asOf = baghdadDay(query.dataUpdatedAt);
  return (
    <Page title={t('collect.inv_paper')} back={back} query={query}>
      {(data) => (
        <StampedPaper
          html={(now) => invoicePdfHtml(data, now, asOf)}
          share={(now) => shareInvoicePdf(data, now, asOf)}
          labels={viewerLabels(t)}
          onClose={() => nav.back()}
        />
      )}
    </Page>
  );
}
