import { Fragment } from 'react';
import { View } from 'react-native';

import { Press } from '@/ui/button/Press';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { fmt } from '@/ui/looks/collect/collectText';
import { Hair } from '@/ui/looks/collect/Hair';
import { joinA11y } from '@/ui/text/joinA11y';
import { tokens } from '@/ui/theme/tokens';

import { type AttentionView, attentionView } from './data/attentionView';
import { useCollectHome } from './data/homeReads';
import { useCollectMe } from './data/useCollectMe';
import { Amount, Meta, Title } from './kit/captions';
import { Across, Column, Grow } from './kit/layout';
import { chevrons } from './kit/MonthHead';
import { RedBox, RedFace } from './kit/RedBox';
import { useCollect } from './kit/useCollect';
import { COLLECT_PATH } from './links';

const MAX_ROWS = 3;

/** A collector's figures on Today, and the first things that need him. Nothing for anybody else. */
export function TodayCard() {
  return useCollectMe().data?.has_own ? <Figures /> : null;
}

function Figures() {
  const { t, nav } = useCollect();
  const { data } = useCollectHome('day');
  if (!data) return null;
  const rows = data.attention.slice(0, MAX_ROWS).map((item, at) => ({ key: String(at), view: attentionView(item, t) }));
  return (
    <View>
      <SectionTitle title={t('collect.title')} link={t('collect.open_all')} onLink={() => nav.open(COLLECT_PATH)} />
      <Column>
        <RedFace>
          <RedBox label={t('collect.collected_today')} value={data.collected_today_iqd} lit />
          <RedBox label={t('collect.open_amount')} value={data.open_iqd} />
          <RedBox label={t('collect.overdue')} value={data.overdue_iqd} />
        </RedFace>
        {rows.length > 0 && (
          <CardRow>
            {rows.map(({ key, view }, at) => (
              <Fragment key={key}>
                {at > 0 && <Hair />}
                <AttentionRow {...view} />
              </Fragment>
            ))}
          </CardRow>
        )}
      </Column>
    </View>
  );
}

function AttentionRow({ title, meta, amount, path, danger }: AttentionView) {
  const { ctx, nav } = useCollect();
  return (
    <Press
      accessibilityLabel={joinA11y(`${title}. ${meta}`, amount ? fmt(amount) : null)}
      disabled={!path}
      dim={0.6}
      onPress={() => path && nav.open(path)}
    >
      <Across>
        <Grow>
          <Title text={title} lines={1} />
          <Meta text={meta} lines={1} ink={danger ? 'dangerInk' : 'secondary'} />
        </Grow>
        {amount ? <Amount value={amount} /> : null}
        <PulseIcon name={chevrons(ctx).on} size={16} color={tokens.textColors.secondary} />
      </Across>
    </Press>
  );
}
