import { type ComponentProps, type ReactNode, useState } from 'react';

import type { ViewContext } from '@/core/format/viewContext';
import { type ReportDocument, ReportViewer } from '@/ui/paper/ReportViewer';
import { IconButton } from '@/ui/read/IconButton';

export interface ExportSource {
  readonly pdf: () => Promise<ReportDocument>;
  /** Shares the server's workbook. */
  readonly excel?: ComponentProps<typeof ReportViewer>['excel'];
}

/** The button at the end of a report's title, with the viewer that it opens. Nothing until there is a report. */
export function useExportButton(ctx: ViewContext, source: ExportSource | null, online: boolean): ReactNode {
  const [visible, setVisible] = useState(false);
  if (!source) return null;
  const label = ctx.t('field.export_title');
  return (
    <>
      <IconButton icon="send" label={label} onPress={() => setVisible(true)} />
      <ReportViewer
        ctx={ctx}
        visible={visible}
        title={label}
        build={source.pdf}
        excel={(online && source.excel) || null}
        onClose={() => setVisible(false)}
      />
    </>
  );
}
