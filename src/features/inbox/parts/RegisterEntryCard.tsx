import { memo } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { isolate, isolateNumber, isolateText } from '@/core/format/bidi';
import { tx, type ViewContext } from '@/core/format/viewContext';
import { Card } from '@/ui/list/Card';
import { Text } from '@/ui/text/Text';
import { pressDim } from '@/ui/theme/pressDim';
import { tokens } from '@/ui/theme/tokens';

import { entryName, entryRoute, type RegisterEntry, sourceTagKey } from '../model/register';

interface Props {
  ctx: ViewContext;
  entry: RegisterEntry;
  onOpen: (path: string) => void;
}

/** One outgoing document. */
export const RegisterEntryCard = memo(function RegisterEntryCard({ ctx, entry, onOpen }: Props) {
  const route = entryRoute(entry);
  const card = (
    <Card>
      <Content ctx={ctx} entry={entry} />
    </Card>
  );
  if (!route) return <View style={styles.place}>{card}</View>;
  return (
    <Pressable accessibilityRole="button" onPress={() => onOpen(route)} style={pressable}>
      {card}
    </Pressable>
  );
});

function Content({ ctx, entry }: Pick<Props, 'ctx' | 'entry'>) {
  const { document_no: no, subject, source, in_series: inSeries, doc_date: date } = entry;
  const sourceKey = sourceTagKey(source);
  const tag = sourceKey && tx(ctx, sourceKey);
  const outside = inSeries ? null : tx(ctx, 'register.out_of_series');
  const meta = [entryName(entry, ctx.lang), date].filter((part) => part !== null).map(isolate);
  return (
    <View style={styles.card}>
      <View style={styles.top}>
        <Text variant="heading" style={styles.number}>
          {isolateNumber(no)}
        </Text>
        {tag && <Tag label={tag} />}
        {outside && <Tag label={outside} muted />}
      </View>
      {subject ? (
        <Text variant="para" numberOfLines={2} style={styles.subject}>
          {isolateText(subject)}
        </Text>
      ) : null}
      {meta.length > 0 && (
        <Text variant="meta" numberOfLines={1} style={styles.meta}>
          {meta.join(' · ')}
        </Text>
      )}
    </View>
  );
}

function Tag({ label, muted = false }: { label: string; muted?: boolean }) {
  return (
    <View style={muted ? styles.mutedTag : styles.tag}>
      <Text variant="caption" style={muted ? styles.mutedLabel : styles.meta}>
        {label}
      </Text>
    </View>
  );
}

const { primary, secondary, tertiary } = tokens.textColors;
const place = { marginBottom: 12 } as const;
const tag = {
  paddingVertical: 2,
  paddingHorizontal: 8,
  borderRadius: 8,
  borderWidth: 1,
  borderColor: tokens.line.hair,
} as const;
const styles = StyleSheet.create({
  place,
  card: { gap: 4, padding: 14 },
  top: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  number: { flex: 1, color: primary, writingDirection: 'ltr' },
  subject: { color: primary },
  meta: { color: secondary },
  tag: { ...tag, backgroundColor: tokens.surfaces.card },
  mutedTag: tag,
  mutedLabel: { color: tertiary },
});
const pressable = pressDim(0.7, place);
