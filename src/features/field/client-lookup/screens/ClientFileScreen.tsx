import { useCallback, useMemo, useState } from 'react';

import type { ViewContext } from '@/core/format/viewContext';
import { pdfFonts } from '@/ui/paper/pdfFonts';
import { shareExcel } from '@/ui/paper/shareExcel';

import { FieldList } from '../../reading/FieldList';
import { FieldPage } from '../../reading/FieldPage';
import { useBase } from '../../reading/useBase';
import { useDailyRead } from '../../reading/useDailyRead';
import { type ExportSource, useExportButton } from '../../reading/useExportButton';
import { clientExportPath, type ClientFileReport, clientReadPath, parseClientFile } from '../data/clientReports';
import { type ClientListItem, fileItems } from '../model/clientItems';
import { clientPdfHtml, clientPdfName } from '../model/clientPaper';
import { type ClientPeriodKey, periodRange } from '../model/clientPeriod';
import { ClientCell } from '../parts/ClientCell';

function exportOf(ctx: ViewContext, body: ClientFileReport, period: ClientPeriodKey): ExportSource {
  const title = ctx.t('field.client_file_title');
  const { client_id: id } = body.client;
  return {
    pdf: async () => ({
      html: clientPdfHtml({ ctx, body, fonts: await pdfFonts(ctx.lang) }),
      name: clientPdfName(id, ctx.now),
      title,
    }),
    excel: () =>
      shareExcel(clientExportPath(id, body), { fallbackName: `Tarvo-client-${period}.xlsx`, dialogTitle: title }),
  };
}

/** What the viewer's people have done at one client, and what it has ordered. */
export function ClientFileScreen({ clientId }: { clientId: string }) {
  const base = useBase();
  const { ctx, nav, served, viewer } = base;
  const [period, onPeriod] = useState<ClientPeriodKey>('all');
  const path = served.clients && clientId ? clientReadPath(clientId, periodRange(period, ctx.now)) : null;
  const read = useDailyRead(path, parseClientFile);
  const { section, data, refresh } = read;
  const items = useMemo(
    () => fileItems(ctx, { served, viewer, period, read: section }),
    [ctx, served, viewer, period, section],
  );
  const handlers = useMemo(() => ({ onOpen: nav.open, onRetry: refresh, onPeriod }), [nav, refresh]);
  const draw = useCallback(({ item }: { item: ClientListItem }) => <ClientCell item={item} h={handlers} />, [handlers]);
  const button = useExportButton(
    ctx,
    useMemo(() => data && exportOf(ctx, data, period), [ctx, data, period]),
    read.online,
  );
  return (
    <FieldPage base={base} needs="clients" reads={[read]} title={ctx.t('field.client_file_title')} trailing={button}>
      <FieldList ctx={ctx} reads={[read]} data={items} renderItem={draw} />
    </FieldPage>
  );
}
