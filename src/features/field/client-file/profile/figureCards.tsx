import { useState } from 'react';

import { type JsonRecord, numberOf, recordsOf, textOf } from '@/core/feature/parse';
import { useCtx } from '@/core/feature/useCtx';
import { useNow } from '@/core/feature/useNow';
import { isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { formatInt } from '@/ui/looks/glass/figures';

import { Hint } from '../../kit/captions';
import { FigureTiles } from '../../kit/FigureTiles';
import { FileCard } from '../../kit/FileCard';
import { TextLink } from '../../kit/TextLink';
import { formatMillions } from '../model/profileWords';
import { VendaroLinkSheet } from '../sheets/VendaroLinkSheet';
import type { CardProps } from './CardProps';

export function VendaroCard({ ctx, p: { vendaro, offline }, clientId }: CardProps) {
  const { t } = ctx;
  const [isLinking, setLinking] = useState(false);
  if (!vendaro && offline) return null;
  const names = recordsOf(vendaro?.['accounts'], ({ name }) => textOf(name));
  return (
    <FileCard
      icon="storefront-outline"
      title={t('clientProfile.vendaro.title')}
      end={<TextLink tone="red" label={t('clientProfile.vendaroLink.title')} onPress={() => setLinking(true)} />}
    >
      {vendaro && (
        <FigureTiles
          tiles={[
            { value: formatInt(vendaro['orders_12m']), label: t('clientProfile.vendaro.orders') },
            { value: formatMillions(ctx, numberOf(vendaro['value_12m'])), label: t('clientProfile.vendaro.value') },
          ]}
        />
      )}
      <Hint text={joined(...names.map(isolateText)) ?? t('clientProfile.vendaro.none')} />
      <VendaroLinkSheet ctx={ctx} clientId={clientId} visible={isLinking} onClose={() => setLinking(false)} />
    </FileCard>
  );
}

export const PointsCard = ({ ctx: { t }, p: { points } }: CardProps) =>
  points && (
    <FileCard icon="ribbon-outline" title={t('clientProfile.points.title')}>
      <FigureTiles tiles={[{ value: formatInt(points['balance']), label: t('clientProfile.points.balance') }]} />
    </FileCard>
  );

export const ReturnsCard = ({ ctx: { t }, p: { returns } }: CardProps) =>
  returns && (
    <FileCard icon="return-down-back-outline" title={t('clientProfile.returns.title')}>
      <FigureTiles
        tiles={[
          { value: formatInt(returns['count']), label: t('clientProfile.returns.count') },
          { value: formatInt(returns['pieces']), label: t('clientProfile.returns.pieces') },
        ]}
      />
    </FileCard>
  );

export function ClientSpentTab({ spent }: { spent: JsonRecord | null }) {
  const ctx = useCtx(useNow());
  const { t } = ctx;
  const dinars = (key: string) => formatMillions(ctx, numberOf(spent?.[key]));
  return (
    <FileCard title={t('clientProfile.spent.title')}>
      <FigureTiles
        tiles={[
          {
            icon: 'medkit-outline',
            value: spent ? formatInt(spent['samples']) : '—',
            label: t('clientProfile.spent.samples'),
          },
          { icon: 'gift-outline', value: dinars('gifts_iqd'), label: t('clientProfile.spent.gifts') },
          { icon: 'calendar-outline', value: dinars('events_iqd'), label: t('clientProfile.spent.events') },
        ]}
      />
    </FileCard>
  );
}
