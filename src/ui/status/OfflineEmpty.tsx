import { tx, type ViewContext } from '@/core/format/viewContext';
import { useIsOnline } from '@/core/sync/syncStore';
import { PulseCta } from '@/ui/button/PulseCta';

import { StateBody } from './StateBody';
import { StateCard } from './StateCard';

interface Props {
  ctx: ViewContext;
  busy: boolean;
  onRetry: () => void;
}

const ONLINE = ['alert', 'today.not_loaded', 'today.try_again_shortly'] as const;
const OFFLINE = ['wifioff', 'today.couldnt_reach_tarvo', 'today.check_your_connection_and_try_again'] as const;

/** In place of a screen for which the phone has nothing yet. */
export function OfflineEmpty({ ctx, busy, onRetry }: Props) {
  // with a connection the fault is not the employee's to look for
  const [icon, titleKey, bodyKey] = useIsOnline() ? ONLINE : OFFLINE;
  const title = tx(ctx, titleKey);
  const again = tx(ctx, 'today.try_again');
  if (!title) return null;
  return (
    <StateBody>
      <StateCard icon={icon} title={title} body={tx(ctx, bodyKey) ?? undefined}>
        {again && <PulseCta label={again} busy={busy} onPress={onRetry} />}
      </StateCard>
    </StateBody>
  );
}
