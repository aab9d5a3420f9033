import { ActivityIndicator } from 'react-native';

import type { Failure } from '@/core/feature/failureOf';
import type { TextKey } from '@/core/lang/i18n';
import { useT } from '@/core/lang/useT';
import { GhostButton } from '@/ui/button/GhostButton';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { tokens } from '@/ui/theme/tokens';

interface Props {
  read: { readonly failure: Failure | null; reload(): Promise<void> };
  /** The text for any failure other than being offline. */
  error: TextKey;
}

/** Stands in for a list or a form that is on its way, or did not come. */
export function Unread({ read: { failure, reload }, error }: Props) {
  const t = useT();
  if (!failure)
    return (
      <ActivityIndicator
        accessibilityLabel={t('review360.loading')}
        color={tokens.brand.trust}
        style={{ marginTop: 80 }}
      />
    );
  const gotNoAnswer = failure.kind === 'offline' || failure.code === 'timeout';
  return (
    <>
      <ErrorBanner text={t(gotNoAnswer ? 'review360.load_error' : error)} />
      <GhostButton icon="refresh" label={t('review360.retry')} onPress={() => void reload()} />
    </>
  );
}
