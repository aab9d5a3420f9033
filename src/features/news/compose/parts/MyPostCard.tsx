/*
 * Draws one post in the list of one's own: kind, status, title and a line of detail, with buttons
 * below for its readers, editing and cancelling. The row decides what can be done, since a missing
 * value takes its button away, or the press from the head. The card carries nothing out itself but
 * hands the row's path or reference to the caller. The buttons share one shape and differ in
 * colours.
 */
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { Press } from '@/ui/button/Press';
import type { IconName } from '@/ui/icon/glyphs';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { PressRow } from '@/ui/list/PressRow';
import { PulseCard } from '@/ui/list/PulseCard';
import { Pill } from '@/ui/status/Pill';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { RowText } from '../../parts/RowText';
import type { CancelTarget, MyPostRow, ReadersRef } from '../model/myPostsVM';

interface Props {
  row: MyPostRow;
  /**
   * Serves both the head, with `target`, and the edit button, with `edit`, so it has to take
   * either path.
   */
  onOpen: (path: string) => void;
  /**
   * Called at the press itself: the card asks nothing first.
   */
  onCancel: (target: CancelTarget) => void;
  onReaders: (readers: ReadersRef) => void;
}

export function MyPostCard({ row, onOpen, onCancel, onReaders }: Props) {
  const t = useT();
  const { kind, status, title, meta, target, edit, cancel, readers } = row;
  // The strip of buttons is drawn as soon as one of the three is there. Without that test an empty
  // view would still add the card's gap. A head with no target gets no handler at all, not one
  // that does nothing.
  return (
    <PulseCard style={styles.card}>
      <PressRow
        accessibilityLabel={joinA11y(kind.label, status.label, title, meta)}
        onPress={target ? () => onOpen(target) : undefined}
        style={styles.head}
      >
        <View style={styles.wrap}>
          <Pill pill={kind} />
          <Pill pill={status} />
        </View>
        <View style={styles.line}>
          <RowText title={title} meta={meta} />
        </View>
      </PressRow>
      {(readers ?? edit ?? cancel) && (
        <View style={styles.wrap}>
          {readers && (
            <Action
              look="readers"
              icon="users"
              label={readers.label}
              a11y={readers.a11y}
              onPress={() => onReaders(readers)}
            />
          )}
          {edit && <Action look="plain" icon="pencil" label={t('news.edit')} onPress={() => onOpen(edit)} />}
          {cancel && (
            <Action look="danger" icon="cross" label={t('news.cancel_meeting')} onPress={() => onCancel(cancel)} />
          )}
        </View>
      )}
    </PulseCard>
  );
}

/**
 * Read once when the module loads, so the looks below do not follow a later change of the tokens.
 */
const { textColors, tone, line } = tokens;
/**
 * `ink` colours the icon and the label, `ground` the frame. The readers button has a border in the
 * colour of its fill, so it seems to have none yet keeps the shared width; the other two have no
 * fill.
 */
const LOOKS = {
  readers: { ink: textColors.blueInk, ground: { backgroundColor: tone.trust.bg, borderColor: tone.trust.bg } },
  plain: { ink: textColors.primary, ground: { borderColor: line.hair2 } },
  danger: { ink: textColors.redInk, ground: { borderColor: 'rgba(168,3,14,0.35)' } },
} as const;

interface ActionProps {
  look: keyof typeof LOOKS;
  icon: IconName;
  label: string;
  a11y?: string;
  onPress: () => void;
}

/**
 * The visible label is read out unless another text is given, as the readers button does. The slop
 * of 6 on each side makes a button 38 high take touches over 50.
 */
function Action({ look, icon, label, a11y = label, onPress }: ActionProps) {
  const { ink, ground } = LOOKS[look];
  return (
    <Press accessibilityLabel={a11y} hitSlop={6} dim={0.7} onPress={onPress} style={[styles.action, ground]}>
      <LeaveIcon name={icon} size={15} color={ink} />
      <Text variant="label" style={{ color: ink }}>
        {label}
      </Text>
    </Press>
  );
}

const styles = StyleSheet.create({
  card: { gap: 10, padding: 14, marginBottom: 12 },
  head: { flexDirection: 'column', alignItems: 'stretch', gap: 8 },
  line: { flexDirection: 'row' },
  wrap: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  action: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: 38,
    paddingHorizontal: 14,
    borderRadius: 19,
    borderWidth: 1,
  },
});
