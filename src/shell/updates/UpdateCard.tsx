import { isolate } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';
import { openLink } from '@/platform/links/openLink';

import { SplashSymbol } from '../launch/SplashSymbol';
import { PopupCard } from './PopupCard';

/** The installed build is too old. The only way on is the page with the new one. */
export function UpdateCard({ url, label }: { url: string; label: string | null }) {
  const t = useT();
  return (
    <PopupCard
      tile={<SplashSymbol width={112} />}
      chip={label ? t('update_gate.version', { version: isolate(label) }) : null}
      title={t('update_gate.title')}
      body={t('update_gate.body')}
      cta={t('update_gate.cta')}
      onCta={() => void openLink(url)}
      fine={t('update_gate.fine')}
    />
  );
}
