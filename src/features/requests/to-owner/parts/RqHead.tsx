import { StyleSheet, View } from 'react-native';

import { isolate, isolateText } from '@/core/format/bidi';
import { rtlText } from '@/core/format/direction';
import type { ViewContext } from '@/core/format/viewContext';
import { dateTime } from '@/core/format/when';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { Hair } from '@/ui/looks/collect/Hair';
import { KV } from '@/ui/looks/collect/KV';
import { Pill } from '@/ui/looks/collect/Pill';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import type { RqHead as Head } from '../../data/readers';
import { RQ_TONE, rt } from '../formats';

interface Props {
  ctx: ViewContext;
  request: Head;
  title: string;
  /** Below the title, for words that may fill a line. */
  sub?: string | null;
  /** A name and its value; what has no value is left out. */
  facts: readonly (readonly [string, string | null])[];
  /** What the requester wrote. */
  note: string | null;
}

/** What is asked for, by whom, and what the owner said to it. */
export function RqHead({ ctx, request, title, sub, facts, note }: Props) {
  const t = rt(ctx);
  const { status, by, at, decided_at: decidedAt, decided_by: decidedBy, owner_note: answer } = request;
  const moment = (instant: string) => dateTime(ctx, instant) ?? '—';
  const all = [...facts, [t('asked_by'), by], [t('asked_at'), at && moment(at)]] as const;
  return (
    <CardRow>
      <View style={styles.top}>
        <Text variant="heading" accessibilityRole="header" style={styles.title}>
          {isolate(title)}
        </Text>
        <Pill tone={RQ_TONE[status]} text={t(`status_${status}`)} />
      </View>
      {sub ? (
        <Text variant="body" style={styles.text}>
          {isolate(sub)}
        </Text>
      ) : null}
      {all.map(([name, value]) => (value ? <KV key={name} k={name} v={value} /> : null))}
      <Words label={t('note')} text={note} />
      {decidedAt && status !== 'withdrawn' ? (
        <>
          <Hair />
          {decidedBy ? <KV k={t('decided_by')} v={decidedBy} /> : null}
          <KV k={t('decided_at')} v={moment(decidedAt)} />
          <Words label={t('owner_note')} text={answer} />
        </>
      ) : null}
    </CardRow>
  );
}

function Words({ label, text }: { label: string; text: string | null }) {
  if (!text) return null;
  return (
    <View style={styles.words}>
      <Text variant="meta" style={styles.label}>
        {label}
      </Text>
      <Text variant="para" style={styles.text}>
        {isolateText(text)}
      </Text>
    </View>
  );
}

const { textColors } = tokens;
const styles = StyleSheet.create({
  top: { flexDirection: 'row', alignItems: 'flex-start', justifyContent: 'space-between', gap: 10, marginBottom: 2 },
  title: { ...rtlText, flexShrink: 1, color: textColors.primary },
  words: { gap: 2, marginTop: 2 },
  label: { color: textColors.secondary },
  text: { color: textColors.primary },
});
