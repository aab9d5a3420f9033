import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { useNav } from '@/core/feature/useNav';
import { isolate } from '@/core/format/bidi';
import { pick } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { PressRow } from '@/ui/list/PressRow';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX } from '@/ui/looks/glass/gx';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import { ClassBadge } from '../../../kit/ClassBadge';
import { TONES } from '../../../kit/ink';
import { look } from '../../../kit/look';
import { Notice, Waiting } from '../../../kit/Notice';
import { Onward } from '../../../kit/Onward';
import { Sheet } from '../../../kit/Sheet';
import { clientPath } from '../../../links';
import { type MissedVisit, type TeamMemberDay, useMissedPlan } from '../../../workday/teamDay';
import { clientName } from '../../model/clientName';
import { shortDayLabel } from '../../model/teamRows';

interface Props {
  ctx: ViewContext;
  visible: boolean;
  /** Stays while the sheet slides away. */
  member: TeamMemberDay | null;
  onClose: () => void;
}

/** The planned visits that one member has not made. */
export function MissedSheet({ ctx, visible, member, onClose }: Props) {
  const { t } = ctx;
  const { data: visits, isError, refetch } = useMissedPlan(member?.employee_id ?? null);
  const nav = useNav();
  const afterwards = useRef<(() => void) | null>(null);
  function leaveFor(open: () => void): void {
    afterwards.current = open;
    onClose();
  }
  function closed(): void {
    afterwards.current?.();
    afterwards.current = null;
  }
  return (
    <Sheet
      visible={visible}
      title={t('myDay.team.missedTitle')}
      sub={isolate(pick(member?.name, ctx.lang) || '—')}
      onClose={onClose}
      onClosed={closed}
    >
      {!visits &&
        (isError ? <Notice text={t('myDay.team.missedFailed')} onRetry={() => void refetch()} /> : <Waiting />)}
      {visits?.length === 0 && <Notice text={t('myDay.team.missedNone')} />}
      <View>
        {visits?.map((visit) => (
          <MissedRow
            key={`${visit.client_id}|${visit.planned_on}`}
            ctx={ctx}
            visit={visit}
            onPress={() => leaveFor(() => nav.open(clientPath(visit.client_id)))}
          />
        ))}
      </View>
    </Sheet>
  );
}

function MissedRow({
  ctx: { t, lang },
  visit,
  onPress,
}: {
  ctx: ViewContext;
  visit: MissedVisit;
  onPress: () => void;
}) {
  const name = clientName({ name: visit.client_name_en, arabic_name: visit.client_name }, lang);
  const [date, days, tag] = [shortDayLabel(visit.planned_on, lang), visit.days, visit.client_tag ?? ''];
  const since = days === null ? date : t('myDay.team.missedSub', { date, days, count: days });
  return (
    <PressRow accessibilityLabel={joinA11y(name, since)} onPress={onPress} style={[styles.row, look.divided]}>
      <GlassIcon
        name={visit.client_type === 'pharmacy' ? 'medkit-outline' : 'person-outline'}
        size={18}
        color={GX.label2}
      />
      <View style={look.grow}>
        <View style={look.line}>
          <Text variant="label" weight="semibold" numberOfLines={1} style={look.name}>
            {isolate(name)}
          </Text>
          {/^[A-D]$/.test(tag) && <ClassBadge cls={tag} />}
        </View>
        <Text variant="caption" numberOfLines={1} style={styles.since}>
          {since}
        </Text>
      </View>
      <Onward />
    </PressRow>
  );
}

const styles = StyleSheet.create({ row: { minHeight: 56, paddingVertical: 8 }, since: { color: TONES.amber.fg } });
