import { tx, type ViewContext } from '@/core/format/viewContext';
import { PulseCta } from '@/ui/button/PulseCta';

import { StateBody } from './StateBody';
import { StateCard } from './StateCard';

interface Props {
  ctx: ViewContext;
  busy: boolean;
  onRetry: () => void;
}

/** In place of a screen for which the phone has nothing yet. */
export function OfflineEmpty({ ctx, busy, onRetry }: Props) {
  const title = tx(ctx, 'today.couldnt_reach_tarvo');
  const again = tx(ctx, 'today.try_again');
  if (!title) return null;
  return (
    <StateBody>
      <StateCard icon="wifioff" title={title} body={tx(ctx, 'today.check_your_connection_and_try_again') ?? undefined}>
        {again && <PulseCta label={again} busy={busy} onPress={onRetry} />}
      </StateCard>
    </StateBody>
  );
}
