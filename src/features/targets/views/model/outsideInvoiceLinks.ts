import type { ViewContext } from '@/core/format/viewContext';
import { SERVICES_LINKS } from '@/features/requests/links';
import { items } from '@/ui/read/cells/items';
import type { ReadItem } from '@/ui/read/cells/readItem';

/** What was sold outside the channel counts too: the ways to report it, and to what was reported. */
export function outsideInvoiceLinks(ctx: ViewContext, canCreate: boolean, reportTarget: string | null): ReadItem[] {
  return items(
    canCreate && {
      type: 'ghost',
      key: 'osi_add',
      label: ctx.t('osi.add_invoice'),
      icon: 'plus',
      id: 'osi_add',
      target: SERVICES_LINKS.outsideInvoice,
    },
    reportTarget !== null && {
      type: 'ghost',
      key: 'osi_list',
      label: ctx.t('osi.report_title'),
      icon: 'doc',
      id: 'osi_list',
      target: reportTarget,
    },
  );
}
