import { StyleSheet, View } from 'react-native';

import { formatDate } from '@/core/format/dates';
import type { ViewContext } from '@/core/format/viewContext';
import { PulseCard } from '@/ui/list/PulseCard';
import { Pill } from '@/ui/status/Pill';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';
import type { PillTone } from '@/ui/theme/tones';

import type { MyFeedbackItem } from './feedbackRules';

const KIND: Readonly<Record<MyFeedbackItem['kind'], PillTone>> = { idea: 'blue', problem: 'red' };

/** What the employee sent before, and the answer to it. */
export function MineCard({ item, ctx: { t, lang } }: { item: MyFeedbackItem; ctx: ViewContext }) {
  const { kind, status, body, note, createdAt, images, videos } = item;
  const caption = [
    formatDate(createdAt, lang),
    images > 0 && t('feedback.screenshots_count', { count: images }),
    videos > 0 && t('feedback.video'),
  ];
  return (
    <PulseCard style={styles.card}>
      <View style={styles.pills}>
        <Pill pill={{ tone: KIND[kind], label: t(`feedback.${kind}`) }} />
        <Pill pill={{ tone: status === 'will_do' ? 'green' : 'stone', label: t(`feedback.status_${status}`) }} />
      </View>
      {body ? (
        <Text variant="body" numberOfLines={3} style={styles.body}>
          {body}
        </Text>
      ) : null}
      {note && (
        <View style={styles.note}>
          <Text variant="meta" style={styles.body}>
            {t('feedback.owner_note', { note })}
          </Text>
        </View>
      )}
      <Text variant="caption" style={styles.caption}>
        {caption.filter(Boolean).join(' · ')}
      </Text>
    </PulseCard>
  );
}

const styles = StyleSheet.create({
  card: { gap: 10, padding: 14 },
  pills: { flexDirection: 'row', gap: 8 },
  body: { color: tokens.textColors.primary },
  note: { padding: 12, borderRadius: 14, backgroundColor: tokens.surfaces.sunken },
  caption: { color: tokens.textColors.secondary },
});
