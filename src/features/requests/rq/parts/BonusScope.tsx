import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { CardRow } from '@/ui/collect/CardRow';
import { KV } from '@/ui/collect/KV';
import { SectionHead } from '@/ui/collect/SectionHead';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { arBrand, BONUS_CHANNELS, type BonusV2, firstItems, pct } from '../bonusV2';
import { changeText, rt } from '../formats';

const SHOWN_ITEMS = 12;

/** The percentages that a bonus change asks for, and the items that they are for. */
export function BonusScope({ ctx, change }: { ctx: ViewContext; change: BonusV2 }) {
  const t = rt(ctx);
  const nameOf = (brand: BonusV2['brands'][number]) => isolate(ctx.lang === 'ar' ? arBrand(brand) : brand.name);
  const { groups, more } = firstItems(change, SHOWN_ITEMS);
  return (
    <>
      <CardRow>
        {BONUS_CHANNELS.map((channel) => {
          const row = change.rows[channel];
          if (!row) return null;
          const now = row.current === null ? t('bonus_none') : isolate(pct(row.current));
          return (
            <KV
              key={channel}
              k={t(`bonus_row_${channel}`)}
              v={changeText(ctx.lang, now, isolate(pct(row.proposed)))}
              strong
            />
          );
        })}
      </CardRow>
      {change.scope === 'items' ? (
        <CardRow>
          {groups.map(({ brand, items }) => (
            <CardItems key={brand.id} title={nameOf(brand)} names={items.map(({ name }) => name)} />
          ))}
          {more > 0 ? (
            <Text variant="caption" style={QUIET}>
              {t('more_items', { n: isolate(String(more)) })}
            </Text>
          ) : null}
        </CardRow>
      ) : null}
    </>
  );
}

function CardItems({ title, names }: { title: string; names: readonly string[] }) {
  return (
    <>
      <SectionHead title={title} />
      {Array.from(names, (name, at) => (
        <Text key={at} variant="body" style={PRIMARY}>
          {isolate(name)}
        </Text>
      ))}
    </>
  );
}

const PRIMARY = { color: tokens.textColors.primary };
const QUIET = { color: tokens.textColors.secondary };
