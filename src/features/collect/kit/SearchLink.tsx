import { PulseIcon } from '@/ui/icon/PulseIcon';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { joinA11y } from '@/ui/text/joinA11y';
import { tokens } from '@/ui/theme/tokens';

import { COLLECT_SEARCH_PATH } from '../links';
import { Meta } from './captions';
import { Across } from './layout';
import { useCollect } from './useCollect';

/** Looks like a search field, and opens the search. */
export function SearchLink() {
  const { t, nav } = useCollect();
  return (
    <CardRow
      role="search"
      label={joinA11y(t('collect.search_title'), t('collect.search_placeholder'))}
      onPress={() => nav.open(COLLECT_SEARCH_PATH)}
    >
      <Across>
        <PulseIcon name="search" size={18} color={tokens.textColors.tertiary} />
        <Meta text={t('collect.search_placeholder')} ink="tertiary" />
      </Across>
    </CardRow>
  );
}
