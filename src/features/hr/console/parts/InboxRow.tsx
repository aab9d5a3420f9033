import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { PressRow } from '@/ui/list/PressRow';
import { GlassCard } from '@/ui/looks/glass/GlassCard';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX } from '@/ui/looks/glass/gx';
import { Tint } from '@/ui/looks/glass/Tint';
import { joinA11y } from '@/ui/text/joinA11y';

import type { InboxItem } from '../data/hrParse';
import { statusLabel, statusTone, summaryOf } from '../model/inbox';
import { Words } from './Words';

interface Props {
  ctx: ViewContext;
  item: InboxItem;
  onPress: (item: InboxItem) => void;
}

export const InboxRow = memo(function InboxRow({ ctx, item, onPress }: Props) {
  const { kind, status, full_name: name } = item;
  const [title, summary, state] = [name ? isolate(name) : '—', summaryOf(ctx, item), statusLabel(ctx, status)];
  const [icon, badge] =
    kind === 'leave' ? (['airplane-outline', GX.tint.blue] as const) : (['cash-outline', GX.tint.amber] as const);
  return (
    <GlassCard variant="soft">
      <PressRow accessibilityLabel={joinA11y(title, summary, state)} onPress={() => onPress(item)} style={styles.row}>
        <View style={[styles.badge, { backgroundColor: badge.bg }]}>
          <GlassIcon name={icon} size={18} color={badge.fg} />
        </View>
        <Words title={title} sub={summary} />
        <Tint tone={statusTone(status)} label={state} />
      </PressRow>
    </GlassCard>
  );
});

const styles = StyleSheet.create({
  row: { minHeight: 64, paddingVertical: 10, paddingHorizontal: 14 },
  badge: { alignItems: 'center', justifyContent: 'center', width: 36, height: 36, borderRadius: 12 },
});
