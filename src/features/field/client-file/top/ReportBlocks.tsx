import { StyleSheet, View } from 'react-native';

import { isolateText } from '@/core/format/bidi';
import { rtlText } from '@/core/format/direction';
import { useT } from '@/core/lang/useT';
import { PressRow } from '@/ui/list/PressRow';
import { formatInt } from '@/ui/looks/glass/figures';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';

import { Hint, Label } from '../../kit/captions';
import { CountStrip } from '../../kit/CountStrip';
import { FigureTiles } from '../../kit/FigureTiles';
import { FileCard } from '../../kit/FileCard';
import { TONES } from '../../kit/ink';
import { look } from '../../kit/look';
import { REACTION_BUCKETS } from '../../kit/reaction';
import { REACTION_META } from '../../kit/ReactionTriad';
import type { ClientReport } from '../data/clientReport';
import { stageKey } from '../profileKeys';

export function ReportBlocks({ report }: { report: ClientReport }) {
  const t = useT();
  const { visits, reps, products, reactions, adoption } = report;
  return (
    <>
      <Hint text={t(report.ownOnly ? 'clientReport.own' : 'clientReport.everybody')} />
      <CountStrip
        counts={[
          { label: t('clientReport.visits'), value: formatInt(visits) },
          { label: t('roster.reps'), value: formatInt(reps.length) },
          { label: t('clientReport.products'), value: formatInt(products.length) },
        ]}
      />
      <Counts title={t('clientReport.byRep')} lines={reps} />
      <Counts title={t('clientReport.discussed')} lines={products} />
      {REACTION_BUCKETS.some((bucket) => reactions[bucket] > 0) && (
        <FileCard title={t('clientReport.reactions')}>
          <FigureTiles
            tiles={REACTION_BUCKETS.map((bucket) => ({
              icon: REACTION_META[bucket].icon,
              ink: REACTION_META[bucket].fg,
              value: formatInt(reactions[bucket]),
              label: t(`call.reaction.${bucket}`),
            }))}
          />
        </FileCard>
      )}
      {adoption.length > 0 && (
        <FileCard title={t('clientProfile.ladder.title')}>
          {adoption.map(({ brand, stage }) => (
            <PressRow key={brand} accessibilityLabel={joinA11y(brand, t(stageKey(stage)))}>
              <Name text={brand} />
              <Hint text={t(stageKey(stage))} />
              <View style={styles.bar}>
                {[1, 2, 3, 4, 5].map((step) => (
                  <View key={step} style={[styles.segment, step <= stage && styles.filled]} />
                ))}
              </View>
            </PressRow>
          ))}
        </FileCard>
      )}
    </>
  );
}

/** An Arabic name in the English app stays at the start of its line. */
const Name = ({ text }: { text: string }) => (
  <Text variant="body" numberOfLines={1} style={[look.grow, look.ink, rtlText]}>
    {isolateText(text)}
  </Text>
);

const Counts = ({ title, lines }: { title: string; lines: ClientReport['reps'] }) =>
  lines.length > 0 && (
    <FileCard title={title}>
      {lines.map(({ name, n }, at) => (
        // oxlint-disable-next-line react/no-array-index-key -- two colleagues may share a name
        <View key={at} style={look.line}>
          <Name text={name} />
          <Label text={formatInt(n)} />
        </View>
      ))}
    </FileCard>
  );

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', gap: 3, width: 100 },
  segment: { flex: 1, height: 7, borderRadius: 4, backgroundColor: TONES.gray.bg },
  filled: { backgroundColor: TONES.green.fg },
});
