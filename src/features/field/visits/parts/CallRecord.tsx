import { View } from 'react-native';

import { isolate, isolateText } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';
import { Text } from '@/ui/text/Text';

import { Hint } from '../../kit/captions';
import { formatDay } from '../../kit/clientWords';
import { Eyebrow } from '../../kit/Eyebrow';
import { FileCard } from '../../kit/FileCard';
import { look } from '../../kit/look';
import { reactionBucket } from '../../kit/reaction';
import { TextLink } from '../../kit/TextLink';
import { type CrmVisit, spokenNotes } from '../../workday/crmVisit';

/** What was recorded of a call. */
export function CallRecord({ visit, onEdit }: { visit: CrmVisit; onEdit?: () => void }) {
  const t = useT();
  const reaction = reactionBucket(visit.doctor_reaction);
  const lines = [
    ['visit.done.products', visit.products_discussed.map(isolate).join('\n')],
    [
      'visit.samples.title',
      Object.entries(visit.samples_given)
        .map(([name, qty]) => isolate(`${name} × ${qty}`))
        .join('\n'),
    ],
    ['visit.reaction', reaction && t(`call.reaction.${reaction}`)],
    ['visit.notes', [visit.notes, ...spokenNotes(visit)].flatMap((text) => (text ? isolateText(text) : [])).join('\n')],
    ['visit.nextTitle', formatDay(visit.next_visit_at)],
  ] as const;
  const filled = lines.filter(([, text]) => text);
  return (
    <FileCard
      icon="document-text-outline"
      title={t('visits.record')}
      end={onEdit && <TextLink icon="create-outline" label={t('common.edit')} onPress={onEdit} />}
    >
      <Hint text={filled.length === 0 && t('visits.noRecord')} />
      {filled.map(([key, text]) => (
        <View key={key} style={{ alignItems: 'flex-start' }}>
          <Eyebrow>{t(key)}</Eyebrow>
          <Text variant="body" style={look.ink}>
            {text}
          </Text>
        </View>
      ))}
    </FileCard>
  );
}
