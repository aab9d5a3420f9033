/*
 * Lists what waits for a signature in a panel inside a red shell, under a count and a headline.
 * OwnerSignCard draws the frame and the dividers, and Line draws one entry. A press goes through
 * Pressed, which gets the target and onOpen and tells its child whether it is held down. The card
 * keeps no state of its own.
 */
import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { rtlText } from '@/core/format/direction';
import { TodayIcon } from '@/ui/icon/TodayIcon';
import { Divider } from '@/ui/list/Divider';
import { Pressed } from '@/ui/read/cells/Pressed';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { OwnerSignVM, SignLine } from '../model/ownerSignVM';
import { RedCountBubble, RedPulsePanel, RedPulseShell } from './RedPulseShell';

type Open = (target: string) => void;

/** All that waits for the owner's signature. */
export function OwnerSignCard({ vm: { count, headline, rows }, onOpen }: { vm: OwnerSignVM; onOpen: Open }) {
  // The bubble shows the count of the view model, not the number of rows, so the two have to agree
  // before they arrive here.
  return (
    <RedPulseShell>
      <View style={styles.head}>
        <RedCountBubble count={count} />
        <Text variant="title" accessibilityRole="header" style={styles.headline}>
          {headline}
        </Text>
      </View>
      <RedPulsePanel>
        {rows.map((row, at) => (
          <Fragment key={row.key}>
            {at > 0 && <Divider inset={46} />}
            <Line row={row} onOpen={onOpen} />
          </Fragment>
        ))}
      </RedPulsePanel>
    </RedPulseShell>
  );
}

/**
 * Two lines of text beside a pencil: who asks and how long it has waited, then the matter itself.
 */
function Line({ row, onOpen }: { row: SignLine; onOpen: Open }) {
  const { name, title, meta, waiting, target } = row;
  // The label replaces the separate texts with one sentence, and puts waiting last, though on
  // screen it stands beside the name. The dimming sits on the inner View, because the pressed flag
  // is known only inside this function.
  return (
    <Pressed target={target} onOpen={onOpen} label={joinA11y(name, title, meta, waiting)}>
      {(pressed) => (
        <View style={[styles.line, pressed && styles.pressed]}>
          <TodayIcon name="pencil" size={18} color={textColors.redInk} />
          <View style={styles.words}>
            <View style={styles.who}>
              <Text variant="caption" weight="semibold" style={styles.name}>
                {name}
              </Text>
              {waiting && (
                <Text variant="caption" style={styles.waiting}>
                  {waiting}
                </Text>
              )}
            </View>
            {/* most of them come from one person, so the eye gets what they are about */}
            <View style={styles.what}>
              <Text variant="body" weight="semibold" style={styles.title}>
                {title}
              </Text>
              {meta && (
                <Text variant="meta" style={styles.meta}>
                  {meta}
                </Text>
              )}
            </View>
          </View>
        </View>
      )}
    </Pressed>
  );
}

/**
 * Line reads these colours when it renders, but the style sheet needs them at load, so the order
 * of the two statements matters.
 */
const { textColors } = tokens;
/**
 * The divider's inset of 46 follows from the line: 16 of padding, 18 for the icon and 12 of gap.
 * Change one of them and the divider no longer starts where the words do. The name grows to fill
 * its row, which puts waiting at the far end.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 12, paddingBottom: 14 },
  headline: { flex: 1, color: textColors.onFill },
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 64,
    paddingVertical: 10,
    paddingHorizontal: 16,
  },
  pressed: { opacity: 0.7 },
  words: { flex: 1, minWidth: 0 },
  who: { flexDirection: 'row', alignItems: 'baseline', gap: 8 },
  what: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: 8 },
  // a name in the other language must not turn the line around
  name: { ...rtlText, flex: 1, color: textColors.secondary },
  title: { ...rtlText, flexShrink: 1, color: textColors.primary },
  meta: { ...rtlText, flexShrink: 1, color: textColors.secondary },
  waiting: { color: textColors.redInk },
});
