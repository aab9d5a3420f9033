import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { isolateNumber, isolateText } from '@/core/format/bidi';
import { PressRow } from '@/ui/list/PressRow';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { joinA11y } from '@/ui/text/joinA11y';

import { Hint, Label } from '../../kit/captions';
import { FileCard } from '../../kit/FileCard';
import { SOFT_INK } from '../../kit/ink';
import { look } from '../../kit/look';
import { StageBar } from '../../kit/StageBar';
import { stageKey } from '../profileKeys';
import { type AdoptionRow, StageSheet } from '../sheets/StageSheet';
import type { CardProps } from './CardProps';

export function LadderCard({ ctx: { t }, p: { adoption }, clientId, none }: CardProps) {
  const [picked, setPicked] = useState<AdoptionRow | null>(null);
  return (
    <FileCard
      icon="trending-up"
      title={t('clientProfile.ladder.title')}
      end={<Hint text={t('clientProfile.ladder.steps')} />}
    >
      {adoption.map((row) => {
        const { brand, stage, mine } = row;
        const status =
          stage === null
            ? t('clientProfile.ladder.notSet')
            : `${t(stageKey(stage))} · ${isolateNumber(`${stage + 1}/6`)}`;
        return (
          <PressRow
            key={row.brand_id}
            accessibilityLabel={joinA11y(brand, status)}
            onPress={mine ? () => setPicked(row) : undefined}
            style={styles.row}
          >
            <View style={look.line}>
              <View style={look.grow}>
                <Label text={isolateText(brand)} />
              </View>
              <Hint text={status} />
              <GlassIcon name={mine ? 'create-outline' : 'lock-closed-outline'} size={15} color={SOFT_INK} />
            </View>
            <StageBar stage={stage} />
          </PressRow>
        );
      })}
      <Hint text={adoption.length > 0 ? t('clientProfile.ladder.hint') : none('clientProfile.ladder.empty')} />
      <StageSheet clientId={clientId} row={picked} onClose={() => setPicked(null)} />
    </FileCard>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'column', alignItems: 'stretch', gap: 6, paddingVertical: 6 },
});
