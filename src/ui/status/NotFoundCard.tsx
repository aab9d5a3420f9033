import { useT } from '@/core/lang/useT';

import { StateCard } from './StateCard';

/** In place of something that the server does not have, or no longer shows. */
export function NotFoundCard() {
  const t = useT();
  return <StateCard icon="search" title={t('shared.not_found_title')} body={t('shared.not_found_body')} />;
}
