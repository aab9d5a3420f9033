import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { isolate, isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { useT } from '@/core/lang/useT';
import { Photo } from '@/platform/photo/Photo';
import { Press } from '@/ui/button/Press';
import { GX } from '@/ui/looks/glass/gx';
import { Text } from '@/ui/text/Text';

import type { ClientFile, HistoryItem } from '../../clientbook/clientFile';
import { Hint, Label } from '../../kit/captions';
import { awayText, formatDay } from '../../kit/clientWords';
import { Eyebrow } from '../../kit/Eyebrow';
import { FileCard } from '../../kit/FileCard';
import { look } from '../../kit/look';
import { PhotoViewer } from '../../kit/PhotoViewer';
import { reactionBucket } from '../../kit/reaction';
import { Tag } from '../../kit/Tag';
import { TextLink } from '../../kit/TextLink';
import { durationLabel } from '../model/profileWords';

const FIRST = 5;
const REACTION_TONES = { negative: 'red', neutral: 'gray', positive: 'green' } as const;

interface Viewing {
  readonly photos: HistoryItem['photos'];
  readonly first: number;
}

export function ClientHistory({ file: { history, fullHistory } }: { file: ClientFile }) {
  const t = useT();
  const [isExpanded, setExpanded] = useState(false);
  const [viewing, setViewing] = useState<Viewing | null>(null);
  const { items, total } = history;
  return (
    <FileCard>
      <Eyebrow>{joined(t('clients.detail.history'), t('clients.detail.historyCount', { count: total }))}</Eyebrow>
      <Hint text={!fullHistory && t('clients.detail.ownOnly')} />
      <Hint text={items.length === 0 && t('clients.detail.noHistory')} />
      {(isExpanded ? items : items.slice(0, FIRST)).map((item) => (
        <Entry key={`${item.source}/${item.id}`} item={item} onPhoto={setViewing} />
      ))}
      {!isExpanded && items.length > FIRST && (
        <TextLink label={t('clients.detail.showAll', { shown: items.length })} onPress={() => setExpanded(true)} />
      )}
      {viewing && <PhotoViewer {...viewing} onClose={() => setViewing(null)} />}
    </FileCard>
  );
}

function Entry({ item, onPhoto }: { item: HistoryItem; onPhoto: (viewing: Viewing) => void }) {
  const t = useT();
  const { photos, next_visit_at: next } = item;
  const reaction = reactionBucket(item.reaction);
  const duration = item.ended_at && durationLabel(item.started_at, item.ended_at, t);
  return (
    <View style={[look.divided, styles.entry]}>
      <View style={look.wrap}>
        <Label text={formatDay(item.started_at)} />
        {reaction && <Tag tone={REACTION_TONES[reaction]} label={t(`call.reaction.${reaction}`)} />}
        {item.outside && <Tag tone="amber" label={t('clients.detail.outside')} />}
        {item.flags.some((flag) => flag !== 'out_of_circle') && (
          <Tag tone="amber" label={t('field.flag.unknown_code')} />
        )}
        {item.source === 'repzo' && <Tag tone="gray" label={t('clients.detail.viaRepzo')} />}
      </View>
      <Hint
        text={joined(item.rep && isolateText(item.rep), duration, item.outside ? awayText(t, item.distance_m) : null)}
      />
      <Hint text={joined(...item.products.map(isolate))} />
      {item.notes.map((note) => (
        <Text key={note} variant="body" style={[look.ink, styles.note]}>
          {isolateText(note)}
        </Text>
      ))}
      {item.forms.map(({ form, answers }) => (
        <View key={form}>
          {form ? <Eyebrow>{isolateText(form)}</Eyebrow> : null}
          {answers.map(({ q, a }) => (
            <View key={q}>
              <Hint text={isolateText(q)} />
              <Label text={isolateText(a)} />
            </View>
          ))}
        </View>
      ))}
      <Hint text={next && t('clients.detail.nextVisit', { date: formatDay(next) })} />
      {photos.length > 0 && (
        <View style={look.wrap}>
          {photos.map(({ url }, first) => (
            <Press
              key={url}
              accessibilityLabel={`${t('clients.detail.photo')} ${first + 1}`}
              onPress={() => onPhoto({ photos, first })}
            >
              <Photo uri={url} style={styles.thumb} />
            </Press>
          ))}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  entry: { gap: 4, paddingTop: 8 },
  note: { fontSize: 13.5, lineHeight: 21 },
  thumb: { width: 76, height: 76, borderRadius: 12, backgroundColor: GX.tint.gray.bg },
});
