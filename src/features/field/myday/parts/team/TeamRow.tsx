import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { counted } from '@/core/format/figures';
import { pick } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { Press } from '@/ui/button/Press';
import { PressRow } from '@/ui/list/PressRow';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX } from '@/ui/looks/glass/gx';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import { TONES } from '../../../kit/ink';
import { look } from '../../../kit/look';
import { Tag } from '../../../kit/Tag';
import type { TeamMemberDay } from '../../../workday/teamDay';
import { memberStatus, visitCount } from '../../model/teamRows';

interface Props {
  ctx: ViewContext;
  member: TeamMemberDay;
  first: boolean;
  onOpen: () => void;
  onMissed: () => void;
}

export function TeamRow({ ctx, member, first, onOpen, onMissed }: Props) {
  const name = pick(member.name, ctx.lang) || '—';
  const visits = counted(ctx, 'myDay.team.visits', visitCount(member));
  const flagged = member.flagged > 0 ? counted(ctx, 'myDay.team.flagged', member.flagged) : null;
  const missed = member.missed > 0 ? counted(ctx, 'myDay.team.missed', member.missed) : null;
  const { key, tone } = memberStatus(member);
  return (
    // the missed visits are a button beside the row's: a browser allows none inside another
    <View style={[styles.member, !first && look.divided]}>
      <PressRow
        accessibilityLabel={joinA11y(name, visits, flagged, ctx.t(key))}
        onPress={onOpen}
        style={[look.row, look.grow, styles.main]}
      >
        <View style={styles.person}>
          <GlassIcon name="person" size={16} color={TONES.blue.fg} />
        </View>
        <View style={look.grow}>
          <Text variant="label" weight="semibold" numberOfLines={1} style={look.ink}>
            {isolate(name)}
          </Text>
          <View style={look.line}>
            <Text variant="caption" numberOfLines={1} style={look.soft}>
              {visits}
            </Text>
            {flagged !== null && (
              <>
                <GlassIcon name="flag" size={12} color={GX.red} />
                <Text aria-hidden variant="caption" weight="bold" style={styles.flagged}>
                  {member.flagged}
                </Text>
              </>
            )}
          </View>
        </View>
      </PressRow>
      <View style={styles.tags}>
        <Tag tone={tone} label={ctx.t(key)} />
        {missed !== null && (
          <Press accessibilityLabel={missed} hitSlop={8} dim={0.7} onPress={onMissed} style={styles.missed}>
            <Tag tone="amber" label={missed} />
          </Press>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  member: { flexDirection: 'row', alignItems: 'center', paddingEnd: 12 },
  main: { paddingEnd: 6 },
  person: {
    alignItems: 'center',
    justifyContent: 'center',
    width: 34,
    height: 34,
    borderRadius: 17,
    backgroundColor: TONES.blue.bg,
  },
  flagged: { color: GX.red },
  tags: { alignItems: 'flex-end', gap: 2, maxWidth: '50%', paddingVertical: 8 },
  missed: { paddingVertical: 2 },
});
