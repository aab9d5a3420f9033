import { tx, type ViewContext } from '@/core/format/viewContext';
import { useIsOnline } from '@/core/sync/syncStore';
import { PulseCta } from '@/ui/button/PulseCta';

import { lostWords } from './lostWords';
import { StateBody } from './StateBody';
import { StateCard } from './StateCard';

interface Props {
  ctx: ViewContext;
  busy: boolean;
  onRetry: () => void;
}

/** In place of a screen for which the phone has nothing yet. */
export function OfflineEmpty({ ctx, busy, onRetry }: Props) {
  const lost = lostWords(useIsOnline());
  const title = tx(ctx, lost.title);
  const again = tx(ctx, 'today.try_again');
  if (!title) return null;
  return (
    <StateBody>
      <StateCard icon={lost.icon} title={title} body={tx(ctx, lost.body) ?? undefined}>
        {again && <PulseCta label={again} busy={busy} onPress={onRetry} />}
      </StateCard>
    </StateBody>
  );
}
