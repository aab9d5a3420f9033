import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { isolateNumber, isolateText } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';
import { haptics } from '@/platform/haptics/haptics';
import { Press } from '@/ui/button/Press';
import { GlassCta } from '@/ui/looks/glass/GlassCta';
import { GlassIcon } from '@/ui/looks/glass/GlassIcon';
import { GX } from '@/ui/looks/glass/gx';

import type { ClientProfile } from '../../clientbook/clientProfile';
import { upsertAdoption } from '../../clientbook/profileWrites';
import { Err, Hint, Label } from '../../kit/captions';
import { look } from '../../kit/look';
import { Sheet } from '../../kit/Sheet';
import { StageBar } from '../../kit/StageBar';
import { useFieldWrite } from '../../kit/useFieldWrite';
import { useLastShown } from '../../kit/useLastShown';
import { stageKey, STAGES } from '../profileKeys';

export type AdoptionRow = ClientProfile['adoption'][number];

interface Props<Row> {
  clientId: string;
  row: Row;
  onClose: () => void;
}

/** The sheet for the stage of a brand. A row of null closes it. */
export function StageSheet({ row, ...form }: Props<AdoptionRow | null>) {
  const t = useT();
  const shown = useLastShown(row);
  const title = t('clientProfile.ladder.pick', { brand: isolateText(shown?.brand ?? '') });
  return (
    <Sheet visible={row !== null} onClose={form.onClose} title={title}>
      {shown && <Form key={shown.brand_id} row={shown} {...form} />}
    </Sheet>
  );
}

function Form({ clientId, row, onClose }: Props<AdoptionRow>) {
  const t = useT();
  const write = useFieldWrite('clientProfile.ladder.failed');
  const [picked, setPicked] = useState(row.stage);
  function pick(stage: number): void {
    haptics.play('selection');
    setPicked(stage);
  }
  async function confirm(): Promise<void> {
    if (picked === null) return;
    const end = await write.send(upsertAdoption({ clientId, rows: [{ brand_id: row.brand_id, stage: picked }] }));
    if (end?.kind === 'done') onClose();
  }
  return (
    <>
      {STAGES.map((stage) => (
        <Press
          key={stage}
          accessibilityRole="radio"
          selected={stage === picked}
          onPress={() => pick(stage)}
          style={[look.plate, styles.card, stage === picked && styles.picked]}
        >
          <View style={look.line}>
            <View style={look.grow}>
              <Label text={t(stageKey(stage))} />
            </View>
            {stage === picked && <GlassIcon name="checkmark-circle" size={16} color={GX.red} />}
            <Hint text={isolateNumber(`${stage + 1}/6`)} />
          </View>
          <StageBar stage={stage} height={5} />
        </Press>
      ))}
      <Err text={write.notice} />
      <GlassCta
        icon="checkmark"
        label={t('clientProfile.ladder.save')}
        disabled={write.busy || picked === null}
        onPress={() => void confirm()}
      />
    </>
  );
}

const styles = StyleSheet.create({ card: { gap: 6, padding: 12 }, picked: { borderColor: GX.red } });
