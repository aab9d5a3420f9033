/*
 * Shares or prints a paper that the caller loads and passes in as a query. Both buttons go through
 * one export state, so while one export runs neither can be pressed. If the paper could not be
 * loaded, a card with a retry takes their place.
 */
import { GhostButton } from '@/ui/button/GhostButton';
import type { PageQuery } from '@/ui/looks/collect/CollectPage';
import { loadMessage } from '@/ui/looks/collect/collectText';
import { MessageCard } from '@/ui/looks/collect/MessageCard';
import { baghdadNow } from '@/ui/paper/baghdadNow';

import { Err } from '../kit/captions';
import { Across, Grow } from '../kit/layout';
import { useCollect } from '../kit/useCollect';
import { useExport } from '../kit/useExport';

interface Props<Paper> {
  read: PageQuery<Paper>;
  /**
   * A failure can come back as a value, not just as a rejected promise.
   */
  share: (paper: Paper, printedAt: string) => Promise<'shared' | 'failed'>;
  print: (paper: Paper, printedAt: string) => Promise<'printed' | 'failed'>;
}

/** The paper of an approved request, as a PDF or printed. */
export function PaperActions<Paper>({ read, share, print }: Props<Paper>) {
  const { ctx, t } = useCollect();
  const { busy, error, start } = useExport();
  const { data } = read;
  // The time is read at the press, so a paper printed twice carries two times. Without data
  // nothing starts.
  const runPaper = (way: typeof share | typeof print) => data !== undefined && start(() => way(data, baghdadNow()));
  // Data has priority over the error: if a later refetch fails, the paper already loaded stays
  // usable.
  if (data === undefined && read.isError)
    return (
      <MessageCard
        icon="doc"
        body={loadMessage(ctx, read.error)}
        action={t('collect.try_again')}
        onAction={() => void read.refetch()}
      />
    );
  const disabled = busy || data === undefined;
  return (
    <>
      <Across>
        <Grow>
          <GhostButton icon="share" label={t('collect.pdf')} disabled={disabled} onPress={() => runPaper(share)} />
        </Grow>
        <Grow>
          <GhostButton icon="print" label={t('collect.print')} disabled={disabled} onPress={() => runPaper(print)} />
        </Grow>
      </Across>
      <Err of={error} />
    </>
  );
}
