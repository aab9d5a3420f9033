/*
 * Draws one client of the plan with three touch zones side by side: a grip to drag by, a middle
 * that opens the client, and an end that asks for a time. It holds no state; the position, the
 * given time and the callbacks come from the list. Title, tag and place are worked out before the
 * return, since both the drawing and the accessibility label of the middle use them.
 */
import { StyleSheet, View } from 'react-native';

import { isolate, isolateNumber } from '@/core/format/bidi';
import { metresBetween, type Point } from '@/core/format/metresBetween';
import type { ViewContext } from '@/core/format/viewContext';
import { Press } from '@/ui/button/Press';
import type { Grip } from '@/ui/list/DragList';
import { PressRow } from '@/ui/list/PressRow';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX } from '@/ui/looks/glass/gx';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import { pointOf } from '../../../base/distance';
import type { Tone } from '../../../kit/ink';
import { look } from '../../../kit/look';
import { Tag } from '../../../kit/Tag';
import { TypeIcon } from '../../../kit/TypeIcon';
import type { PlanReason, PlanRow } from '../../../workday/dayPlan';
import { clock } from '../../../workday/visitTimes';
import type { OpenClient } from '../../data/useOpenClient';
import { clientName } from '../../model/clientName';
import { km } from '../../model/km';

/**
 * The Record type asks for a tone for each PlanReason, so a reason added to that type without an
 * entry here does not compile.
 */
const REASON_TONES: Readonly<Record<PlanReason, Tone>> = {
  picked: 'red',
  picked_overdue: 'red',
  overdue: 'amber',
  new: 'blue',
  flagged: 'red',
  added: 'gray',
  carried: 'amber',
};

interface Props {
  ctx: ViewContext;
  row: PlanRow;
  /**
   * The point to measure from. With null, the row's own distance_m is used.
   */
  position: Point | null;
  /** The time that the employee has given the visit. */
  at: number | null;
  /**
   * Given by the list: it takes the element to drag by and returns it ready to draw, so only the
   * icon at the start moves the row and presses elsewhere stay presses.
   */
  grip: Grip;
  onOpen: OpenClient;
  onTime: (row: PlanRow) => void;
}

/** One client of today's plan. */
export function PlanItem({ ctx: { t, lang }, row, position, at, grip, onOpen, onTime }: Props) {
  // The row's own name may be missing; what goes to onOpen then carries the title in its place.
  const { client_id: id, name, arabic_name, client_type, lat, lng, first_visit, done, reason } = row;
  const title = clientName(row, lang);
  const pin = pointOf(row);
  // Measured afresh only when both the position and the client's pin are known; otherwise the
  // distance that came with the plan stands in.
  const distance = km(position && pin ? metresBetween(position, pin) : row.distance_m);
  // A distance wins even without a pin. With a pin but no distance the place stays blank, and only
  // when both are missing does the row say that there is no pin.
  const where = distance ? isolateNumber(distance) : pin ? null : t('myDay.plan.noPin');
  // Done outranks the reason: an overdue client that has been visited gets the green tag, not the
  // amber one. With neither, the value is falsy and no tag is drawn.
  const tag = done
    ? ({ tone: 'green', label: t('myDay.plan.done') } as const)
    : reason && { tone: REASON_TONES[reason], label: t(`myDay.reason.${reason}`) };
  // Compared with null and not tested for truth, so that a time of 0 is still formatted.
  const time = at === null ? null : clock(at);
  // The end zone is a bare check mark only for a done visit without a time. A done visit that has
  // one keeps the button, so its time can still be opened.
  return (
    <View style={[look.plate, styles.item]}>
      {grip(
        <View testID="plan-grip" style={styles.grip}>
          <GlassIcon name="reorder-three-outline" size={20} color={GX.label2} />
        </View>,
      )}
      <PressRow
        accessibilityLabel={joinA11y(title, tag?.label, where)}
        onPress={() => onOpen({ id, name: name ?? title, arabic_name, client_type, lat, lng, first_visit })}
        style={styles.main}
      >
        <View style={styles.texts}>
          <View style={look.line}>
            <TypeIcon type={client_type} size={15} />
            <Text variant="label" weight="semibold" numberOfLines={1} style={[look.name, done && look.soft]}>
              {isolate(title)}
            </Text>
          </View>
          <View style={look.wrap}>
            {tag && <Tag {...tag} />}
            {where ? (
              <Text variant="caption" style={look.soft}>
                {where}
              </Text>
            ) : null}
          </View>
        </View>
      </PressRow>
      {done && time === null ? (
        <View style={styles.end}>
          <GlassIcon name="checkmark-circle" size={22} color={GX.green} />
        </View>
      ) : (
        <Press
          accessibilityLabel={joinA11y(t('myDay.visitTime.title'), title, time)}
          dim={0.6}
          onPress={() => onTime(row)}
          style={styles.end}
        >
          <GlassIcon name="time-outline" size={20} color={time ? GX.trust : GX.label2} />
          {time ? (
            <Text narrow variant="caption" weight="bold" style={styles.time}>
              {time}
            </Text>
          ) : null}
        </Press>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  item: { flexDirection: 'row', alignItems: 'center' },
  grip: { alignItems: 'center', justifyContent: 'center', width: 42, height: 58 },
  main: { flex: 1, minWidth: 0, paddingVertical: 7 },
  texts: { flex: 1, gap: 3 },
  end: { alignItems: 'center', justifyContent: 'center', minWidth: 54, minHeight: 58 },
  time: { color: GX.trust },
});
