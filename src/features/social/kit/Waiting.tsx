import type { ReadState } from '@/core/feature/usePathRead';
import { useT } from '@/core/lang/useT';
import { GhostButton } from '@/ui/button/GhostButton';
import { SkeletonRows } from '@/ui/status/SkeletonRows';
import { StateCard } from '@/ui/status/StateCard';

export type WaitState = 'loading' | 'offline' | 'error' | 'not_found';

/** Why a read has nothing to show; null when it has. Offline it never has: posts go out while the phone is not looking. */
export function waitOf({ status, online }: Pick<ReadState, 'status' | 'online'>): WaitState | null {
  if (!online || status === 'offline_empty') return 'offline';
  if (status === 'ready') return null;
  if (status === 'loading' || status === 'gated') return 'loading';
  return status === 'not_found' ? status : 'error';
}

interface Props {
  state: WaitState;
  /** What to say of a record that is not there any more. */
  gone?: string;
  onRetry: () => void;
}

/** In place of what has not been read. */
export function Waiting({ state, gone, onRetry }: Props) {
  const t = useT();
  if (state === 'loading') return <SkeletonRows count={4} itemHeight={84} />;
  if (state === 'not_found' && gone) return <StateCard icon="info" title={gone} />;
  const retry = <GhostButton label={t('login.try_again')} icon="refresh" onPress={onRetry} />;
  return state === 'offline' ? (
    <StateCard icon="wifioff" title={t('social.online_only_title')} body={t('social.online_only_body')}>
      {retry}
    </StateCard>
  ) : (
    <StateCard icon="alert" body={t('common.check_connection_try_again')}>
      {retry}
    </StateCard>
  );
}
