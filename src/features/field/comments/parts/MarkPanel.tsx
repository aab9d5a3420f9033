import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { isolate } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { LinkButton } from '@/ui/button/LinkButton';
import { Press } from '@/ui/button/Press';
import { FieldError } from '@/ui/form/FieldError';
import { TextArea } from '@/ui/form/TextArea';
import type { IconName } from '@/ui/icon/glyphs';
import { LeaveIcon } from '@/ui/icon/LeaveIcon';
import { OptionSheet } from '@/ui/sheet/OptionSheet';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { type Mark, markLabel, MARKS } from '../../reading/calls';
import { MARK_NOTE_MAX, type MarkChoice } from '../data/threadWrites';
import type { MarkState } from '../data/useVisitThread';
import type { VisitMark } from '../data/visitThread';
import { REMIND_CHOICES, remindDay, remindLabel } from '../model/thread';

const LOOKS: Readonly<Record<Mark, { icon: IconName; ink: string; fill: string }>> = {
  good: { icon: 'check', ink: '#1B5A40', fill: '#E3F1EA' },
  follow_up: { icon: 'clock', ink: '#6E4706', fill: '#F8EEDC' },
  problem: { icon: 'alert', ink: '#B8040F', fill: 'rgba(227,6,19,0.075)' },
};

interface Props {
  ctx: ViewContext;
  saved: VisitMark | null;
  state: MarkState;
  notice: string | null;
  onChange: () => void;
  onSave: (choice: MarkChoice) => void;
}

/** A manager's own mark on the visit. Give it the saved mark's id as its key: it begins from that one. */
export function MarkPanel({ ctx, saved, state, notice, onChange, onSave }: Props) {
  const { t } = ctx;
  const [choice, setChoice] = useState<MarkChoice>({
    mark: saved?.mark ?? null,
    note: saved?.note ?? '',
    remindOn: saved?.remind_on ?? null,
  });
  const [isOpen, setOpen] = useState(false);
  const [isChoosing, setChoosing] = useState(false);
  const isEditing = isOpen && state !== 'saved';

  function change(part: Partial<MarkChoice>): void {
    if (state === 'busy') return; // it would be called saved with the rest, or go with the panel
    setChoice((now) => ({ ...now, ...part }));
    setOpen(true);
    onChange();
  }

  const summary = joined(remindLabel(ctx, choice.remindOn), choice.note.trim() && isolate(choice.note.trim()));
  return (
    <View style={styles.card}>
      <Text variant="caption" style={styles.soft}>
        {t('field.mymark_title')}
      </Text>
      <View style={styles.marks}>
        {MARKS.map((mark) => (
          <MarkButton
            key={mark}
            mark={mark}
            label={markLabel(ctx, mark)}
            selected={choice.mark === mark}
            onPress={() => change({ mark: choice.mark === mark ? null : mark })}
          />
        ))}
      </View>
      {isEditing ? (
        <>
          <TextArea
            label={t('field.mymark_note')}
            placeholder={t('field.mymark_note')}
            value={choice.note}
            onChange={(note) => change({ note: note.slice(0, MARK_NOTE_MAX) })}
            maxLength={MARK_NOTE_MAX}
          />
          <GhostButton
            icon="cal"
            label={remindLabel(ctx, choice.remindOn) ?? t('field.mymark_remind')}
            onPress={() => setChoosing(true)}
          />
          <GhostButton
            icon="check"
            label={t(state === 'busy' ? 'field.mymark_saving' : 'field.mymark_save')}
            disabled={state === 'busy'}
            onPress={() => onSave(choice)}
          />
          <FieldError text={notice} />
        </>
      ) : (
        (summary || saved) && (
          <View style={styles.line}>
            <Text variant="caption" numberOfLines={2} style={[styles.soft, styles.grow]}>
              {joined(state === 'saved' && t('field.mymark_saved'), summary)}
            </Text>
            <LinkButton small label={t('field.mymark_edit')} onPress={() => change({})} />
          </View>
        )
      )}
      <OptionSheet
        visible={isChoosing}
        title={t('field.mymark_remind')}
        options={REMIND_CHOICES.map((days) => ({
          key: String(days),
          label: t(`field.mymark_remind_in_${days}`),
          count: null,
          selected: choice.remindOn === remindDay(ctx.now, days),
        }))}
        onChoose={(days) => {
          change({ remindOn: remindDay(ctx.now, Number(days)) });
          setChoosing(false);
        }}
        onClose={() => setChoosing(false)}
      />
    </View>
  );
}

interface MarkButtonProps {
  mark: Mark;
  label: string;
  selected: boolean;
  onPress: () => void;
}

function MarkButton({ mark, label, selected, onPress }: MarkButtonProps) {
  const { icon, ink, fill } = LOOKS[mark];
  const color = selected ? ink : tokens.textColors.secondary;
  return (
    <Press selected={selected} dim={0.7} onPress={onPress} style={[styles.mark, selected && { backgroundColor: fill }]}>
      <LeaveIcon name={icon} size={18} color={color} />
      <Text variant="caption" weight={selected ? 'semibold' : 'regular'} numberOfLines={1} style={{ color }}>
        {label}
      </Text>
    </Press>
  );
}

const { textColors, surfaces, line } = tokens;
const styles = StyleSheet.create({
  card: { gap: 10, padding: 14, borderRadius: 18, backgroundColor: surfaces.card },
  soft: { color: textColors.secondary },
  grow: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  marks: { flexDirection: 'row', gap: 8 },
  mark: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    minHeight: 56,
    paddingHorizontal: 4,
    borderWidth: 1,
    borderRadius: 14,
    borderColor: line.hair,
  },
});
