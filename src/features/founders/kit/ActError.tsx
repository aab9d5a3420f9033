import { useT } from '@/core/lang/useT';
import { ErrorLine } from '@/ui/form/ErrorLine';

import { mayBeSaved } from '../data/get';

/** Why a change failed. `unsure` is for one that may have been saved after all. */
export function ActError({ error, unsure }: { error: unknown; unsure?: string }) {
  const t = useT();
  if (!error) return null;
  return <ErrorLine text={mayBeSaved(error) ? (unsure ?? t('founders.act_unsure')) : t('founders.act_error')} />;
}
