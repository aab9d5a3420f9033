/*
 * Draws a column of events, with a rail of dots on one side and the words on the other. `Timeline`
 * tells the last event apart, and `Event` looks up its colours and icon in `TIMELINE_DOT` by the
 * state. The rail is joined up by connectors that each event but the last draws below its own dot.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native';

import { isRtl } from '@/core/format/direction';
import type { IconName } from '@/ui/icon/glyphs';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { Quote } from './Quote';

export interface TimelineEvent {
  readonly title: string;
  readonly meta: string | null;
  readonly state: 'done' | 'now' | 'next' | 'declined' | 'withdrawn';
  /** Why somebody decided so. */
  readonly reason: string | null;
}

/**
 * `fill` and `ring` paint the circle, `ink` the icon, and `title` is the colour of the event's
 * heading. With a null `icon` nothing is drawn inside, so `iconSize` and `ink` have no effect.
 */
interface DotLook {
  readonly fill: string;
  readonly ring?: ViewStyle;
  readonly icon: IconName | null;
  readonly iconSize: number;
  readonly ink: string;
  readonly title: string;
  /** Points in the direction of reading. */
  readonly mirrors?: true;
}

const { textColors, status, tone, line, surfaces } = tokens;

/**
 * The record is keyed by the state type, so a new state does not compile until it has a look here.
 */
export const TIMELINE_DOT: Readonly<Record<TimelineEvent['state'], DotLook>> = {
  done: {
    fill: status.success.fill,
    icon: 'check',
    iconSize: 16,
    ink: status.success.ink,
    title: textColors.primary,
  },
  now: {
    fill: tone.trust.fg,
    ring: { boxShadow: `0 0 0 4px ${tokens.tint.blue}` },
    icon: 'clock',
    iconSize: 16,
    ink: textColors.onFill,
    title: textColors.primary,
  },
  next: {
    fill: surfaces.card,
    ring: { borderWidth: 1.5, borderColor: tokens.flat.dotIdle },
    icon: null,
    iconSize: 0,
    ink: line.hair2,
    title: textColors.tertiary,
  },
  declined: {
    fill: status.danger.fill,
    icon: 'cross',
    iconSize: 15,
    ink: status.danger.ink,
    title: textColors.dangerInk,
  },
  withdrawn: {
    fill: tone.stone.bg,
    icon: 'undo',
    iconSize: 16,
    ink: tone.stone.ink,
    title: textColors.secondary,
    mirrors: true,
  },
};

/** What has happened to a request and what comes next, one below the other. */
export function Timeline({ events }: { events: readonly TimelineEvent[] }) {
  // Rows are keyed by position, as events carry no id: an event put in at the front hands its row
  // to the next one.
  return (
    <View>
      {Array.from(events, (event, at) => (
        <Event key={at} {...event} last={at === events.length - 1} />
      ))}
    </View>
  );
}

/**
 * The row is one stop for a screen reader, with title, meta and reason joined into its label, and
 * the rail is hidden from it. An empty `meta` or `reason` is left out just as null is.
 */
function Event({ title, meta, state, reason, last }: TimelineEvent & { last: boolean }) {
  const look = TIMELINE_DOT[state];
  return (
    <View accessible accessibilityLabel={joinA11y(title, meta, reason)} style={styles.event}>
      <View {...hidden()} style={styles.rail}>
        <View style={[styles.dot, { backgroundColor: look.fill }, look.ring]}>
          {look.icon && (
            <View style={look.mirrors && isRtl() && styles.mirrored}>
              <LeaveIcon name={look.icon} size={look.iconSize} color={look.ink} strokeWidth={2.2} />
            </View>
          )}
        </View>
        {!last && <View style={styles.connector} />}
      </View>
      <View style={[styles.words, !last && styles.wordsAbove]}>
        <Text variant="body" weight="semibold" style={{ color: look.title }}>
          {title}
        </Text>
        {meta ? (
          <Text variant="meta" style={styles.meta}>
            {meta}
          </Text>
        ) : null}
        {reason ? <Quote text={reason} /> : null}
      </View>
    </View>
  );
}

/**
 * Rail and dot share this width, so the connector runs through the middle of the dots. It
 * stretches to the height of the words, and their padding of 16 keeps it going through the gap to
 * the next event.
 */
const DOT = 28;
const styles = StyleSheet.create({
  event: { flexDirection: 'row', gap: 12 },
  rail: { width: DOT, alignItems: 'center' },
  dot: { width: DOT, height: DOT, borderRadius: DOT / 2, alignItems: 'center', justifyContent: 'center' },
  mirrored: { transform: [{ scaleX: -1 }] },
  connector: { flex: 1, width: 2, minHeight: 16, marginVertical: 3, backgroundColor: 'rgba(23,24,27,0.1)' },
  words: { flex: 1, paddingTop: 3 },
  wordsAbove: { paddingBottom: 16 },
  meta: { color: textColors.secondary, marginTop: 1 },
});
