/*
 * Draws a row of numbered steps for each brand and reports taps upward, keeping no state of its
 * own. What a row shows is the pick made in this form, or else the stored stage, so both the new
 * choice and the earlier one can be seen together. With no rows it draws nothing.
 */
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { haptics } from '@/platform/haptics/haptics';
import { Press } from '@/ui/button/Press';
import { formatInt } from '@/ui/looks/glass/figures';
import { GX } from '@/ui/looks/glass/gx';
import { Text } from '@/ui/text/Text';

import type { AdoptionStage, StagePicks } from '../../base/adoptionPicks';
import { stageKey, STAGES } from '../../client-file/profileKeys';
import { Hint, Label } from '../../kit/captions';
import { FileCard } from '../../kit/FileCard';
import { TONES } from '../../kit/ink';
import { look } from '../../kit/look';

interface Props {
  /**
   * Here `stage` is the stored value, null when none was set. Stages are one lower than the
   * numbers on the buttons.
   */
  rows: readonly (AdoptionStage & { readonly brand: string })[];
  picked: StagePicks;
  /** `tapped` counts from 1. */
  onTap: (brandId: string, tapped: number, shown: number | null) => void;
}

export function AdoptionLadderCard({ rows, picked, onTap }: Props) {
  const t = useT();
  if (rows.length === 0) return null;
  const labelOf = (stage: number | null) => t(stage === null ? 'visitRules.ladder.notSet' : stageKey(stage));
  return (
    <FileCard
      icon="trending-up"
      title={t('visitRules.ladder.title')}
      end={<Hint text={t('visitRules.ladder.optional')} />}
    >
      <Hint text={t('visitRules.ladder.sub')} />
      {rows.map(({ brand_id: id, brand, stage: stored }) => {
        // `??` and not `||`, because stage 0 is a real pick that must not fall back to the stored
        // one.
        const shown = picked[id] ?? stored;
        return (
          <View key={id} role="group" accessibilityLabel={brand} style={styles.brand}>
            <View style={styles.head}>
              <Label text={brand} />
              <Hint text={stored === null ? labelOf(null) : t('visitRules.ladder.was', { stage: labelOf(stored) })} />
            </View>
            <View style={look.line}>
              {STAGES.map((stage) => {
                // The shown step is solid green, lower ones pale green and the rest gray. With
                // stage 1 stored and stage 3 picked, button 4 is solid, the buttons before it are
                // pale, and button 2 also gets the dashed border of the earlier stage. When
                // nothing is shown, the fallback of 0 leaves the steps gray.
                const { bg, fg } =
                  stage === shown
                    ? { bg: TONES.green.fg, fg: '#FFFFFF' }
                    : stage < (shown ?? 0)
                      ? TONES.green
                      : TONES.gray;
                return (
                  <Press
                    key={stage}
                    accessibilityLabel={`${stage + 1} · ${labelOf(stage)}`}
                    selected={stage === shown}
                    style={[styles.step, { backgroundColor: bg }, stage === stored && stage !== shown && styles.before]}
                    onPress={() => {
                      haptics.play('selection');
                      // The two numbers have different bases: pressing button 3 while stage 2 is
                      // shown sends 3 and 2, which mean the same step. A tap on the shown step is
                      // reported too, so the receiver decides what it means.
                      onTap(id, stage + 1, shown);
                    }}
                  >
                    <Text fixed variant="body" weight="bold" style={{ color: fg }}>
                      {formatInt(stage + 1)}
                    </Text>
                  </Press>
                );
              })}
            </View>
            <Hint text={labelOf(shown)} tone={shown === null ? undefined : 'green'} />
          </View>
        );
      })}
    </FileCard>
  );
}

const styles = StyleSheet.create({
  brand: { gap: 6, paddingTop: 4 },
  head: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  step: { flex: 1, alignItems: 'center', justifyContent: 'center', height: 42, borderRadius: 12 },
  before: { borderWidth: 1.5, borderStyle: 'dashed', borderColor: GX.green },
});
