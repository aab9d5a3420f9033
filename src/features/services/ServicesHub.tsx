import { memo, useState } from 'react';

import { filterGroups, type HubChip } from './model/hubChips';
import type { ServicesHubVM } from './model/r1HubVM';
import { BannerCarousel } from './parts/BannerCarousel';
import { Bento } from './parts/Bento';
import { CardGrid } from './parts/CardGrid';
import { CategoryChips } from './parts/CategoryChips';
import { GroupTitle } from './parts/GroupTitle';
import { IdCardBanner } from './parts/IdCardBanner';

interface Props {
  vm: ServicesHubVM;
  onOpen: (target: string) => void;
}

/** All that the employee may open, under the search field. */
export const ServicesHub = memo(function ServicesHub({ vm, onOpen }: Props) {
  const { idCard, banner, mostUsedTitle, bento, chips, groups } = vm;
  // outlives a search, which has no chips
  const [chosen, choose] = useState<HubChip['key']>('all');
  // a chip that has gone with its groups would leave the page empty
  const chip = chips.some(({ key }) => key === chosen) ? chosen : 'all';
  return (
    <>
      {idCard && <IdCardBanner vm={idCard} onOpen={onOpen} />}
      <BannerCarousel slides={banner} onOpen={onOpen} />
      {bento && (
        <>
          <GroupTitle title={mostUsedTitle} />
          <Bento vm={bento} onOpen={onOpen} />
        </>
      )}
      <CategoryChips chips={chips} selected={chip} onSelect={choose} />
      {filterGroups(groups, chip).map((group) => (
        <CardGrid key={group.key} group={group} onOpen={onOpen} />
      ))}
    </>
  );
});
