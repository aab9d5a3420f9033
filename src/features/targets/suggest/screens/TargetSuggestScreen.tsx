import { useCallback, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useHeld } from '@/core/feature/useHeld';
import { counted, monthOf, num, pct } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { pick } from '@/core/format/names';
import { useSalesBase } from '@/features/sales/useSalesBase';
import { StickyBar } from '@/ui/page/StickyBar';
import { Frame } from '@/ui/read/Frame';
import { Header } from '@/ui/read/Header';
import { ReadBodyOf } from '@/ui/read/ReadBody';
import { OnceRead } from '@/ui/sheet/OnceRead';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { progressOf } from '../model/batch';
import { type RepCard, repCardVM } from '../model/repCardVM';
import { belowFloorReps, parseGrowth } from '../model/values';
import { GrowthBox } from '../parts/boxes';
import { RepCardView } from '../parts/RepCardView';
import { useSuggestion } from './useSuggestion';

interface Props {
  brandId: string;
  period: string | null;
}

/** What each representative of a brand could sell, to be changed and saved as the month's targets. */
export function TargetSuggestScreen({ brandId, period }: Props) {
  const base = useHeld(useSalesBase());
  const { ctx, nav, brands, current } = base;
  const { bottom } = useSafeAreaInsets();
  const state = useSuggestion(base, brandId, period);
  const { read, suggestion, growth, values, changes, type, reset, writes, busy, statuses } = state;
  const [text, setText] = useState(String(growth));
  const typed = parseGrowth(text);
  // a tap on the button does not end the typing
  const isPending = typed !== growth;

  const cards = useMemo(
    () =>
      suggestion?.reps.map((rep) =>
        repCardVM(ctx, suggestion, rep, { values, changes, status: statuses[rep.employee_id] }),
      ) ?? null,
    [ctx, suggestion, values, changes, statuses],
  );
  const drawItem = useCallback(
    (card: RepCard) => <RepCardView card={card} onType={type} onReset={reset} />,
    [type, reset],
  );

  const { done, total, failed } = progressOf(statuses, Object.keys(statuses));
  const below = suggestion ? belowFloorReps(suggestion, values).length : 0;
  const notes = [
    !read.online && ctx.t('sales.needs_a_connection'),
    total > 0 && ctx.t('tsg.progress', { saved: num(ctx, done - failed), total: num(ctx, total) }),
    total === 0 && below > 0 && counted(ctx, 'tsg.below_people', below),
  ];
  const brand = pick(brands.find(({ id }) => id === brandId)?.name, ctx.lang);
  const label = writes.length > 0 ? counted(ctx, 'tsg.save_people', writes.length) : ctx.t('tsg.nothing_to_save');
  return (
    <Frame>
      <Header ctx={ctx} title={ctx.t('tsg.title')} onBack={nav.back}>
        <View style={styles.head}>
          <Text variant="label" style={styles.subject}>
            {joined(brand, monthOf(ctx, period ?? current))}
          </Text>
          <Text variant="label" style={styles.quiet}>
            {ctx.t('tsg.growth')}
          </Text>
          <GrowthBox
            label={ctx.t('tsg.growth')}
            text={text}
            onChange={setText}
            onDone={() => state.applyGrowth(text)}
            editable={!busy}
          />
        </View>
        {typed === 'invalid' && (
          <Text variant="caption" accessibilityRole="alert" style={styles.error}>
            {ctx.t('tsg.growth_invalid')}
          </Text>
        )}
      </Header>
      <View style={styles.list}>
        <ReadBodyOf ctx={ctx} read={read} items={cards} notFound="card" drawItem={drawItem} inert={nav.inert} />
      </View>
      {suggestion && (
        <OnceRead of={isPending}>
          <StickyBar
            label={
              (isPending && typed !== 'invalid' ? ctx.t('tsg.apply_growth', { growth: pct(ctx, typed) }) : label) ?? ''
            }
            onPress={() => (isPending ? state.applyGrowth(text) : void state.save())}
            disabled={typed === 'invalid' || (!isPending && (writes.length === 0 || !read.online))}
            busy={busy}
            note={joined(...notes)}
            bottom={bottom}
          />
        </OnceRead>
      )}
    </Frame>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  subject: { flex: 1, color: textColors.primary },
  quiet: { color: textColors.secondary },
  error: { color: textColors.redInk },
  list: { flex: 1 },
});
