/*
 * Lists the item names of a bonus change under their brands, with a button for the rest. The limit
 * in state goes to firstItems, which gives back the groups to show and the number left out. The
 * limit only ever goes up, so a list once opened stays open while the component is mounted.
 */
import { Fragment, useState } from 'react';

import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { SectionHead } from '@/ui/looks/collect/SectionHead';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { type BonusV2, firstItems } from '../../data/bonusV2';
import { brandName, rt } from '../formats';

const FIRST_ITEMS = 8;

/** The items that a bonus change is for: the first ones, and all on request, since the owner signs for all. */
export function BonusItems({ ctx, change }: { ctx: ViewContext; change: BonusV2 }) {
  const [limit, setLimit] = useState(FIRST_ITEMS);
  // Worked out again on each render. A tap sets the limit to Infinity, and the button goes away as
  // soon as the number left out is 0.
  const { groups, more } = firstItems(change, limit);
  return (
    <CardRow>
      {groups.map(({ brand, items }) => (
        <Fragment key={brand.id}>
          <SectionHead title={isolate(brandName(ctx.lang, brand))} />
          {Array.from(items, ({ name }, at) => (
            <Text key={at} variant="body" style={PRIMARY}>
              {isolate(name)}
            </Text>
          ))}
        </Fragment>
      ))}
      {more > 0 && (
        <GhostButton label={rt(ctx)('more_items', { n: isolate(String(more)) })} onPress={() => setLimit(Infinity)} />
      )}
    </CardRow>
  );
}

const PRIMARY = { color: tokens.textColors.primary };
