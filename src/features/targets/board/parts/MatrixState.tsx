import type { ViewContext } from '@/core/format/viewContext';
import { LeaveHome } from '@/ui/page/guard/LeaveHome';
import { Loading } from '@/ui/read/Loading';
import type { ReadFace } from '@/ui/read/ReadBody';
import { Note } from '@/ui/status/Note';
import { OfflineEmpty } from '@/ui/status/OfflineEmpty';

interface Props {
  ctx: ViewContext;
  read: ReadFace;
  /** The matrix is there, and what the page is about is not in it. */
  missing: string;
}

/** In place of a form that stands on the matrix. */
export function MatrixState({ ctx, read: { status, refreshing, refresh }, missing }: Props) {
  switch (status) {
    case 'gated':
      return null;
    case 'loading':
      return <Loading />;
    case 'offline_empty':
    case 'error':
      return <OfflineEmpty ctx={ctx} onRetry={refresh} busy={refreshing} />;
    case 'hidden':
    case 'forbidden':
      return <LeaveHome />;
    default:
      return <Note text={missing} />;
  }
}
