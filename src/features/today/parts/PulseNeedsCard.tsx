import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import type { CardTarget } from '@/core/launch/launchMachine';
import type { EcgMode } from '@/core/launch/launchStyle';
import type { IconName } from '@/ui/icon/glyphs';
import { Divider } from '@/ui/list/Divider';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';
import type { TileTone } from '@/ui/theme/tones';

import type { NeedTile, PulseVM } from '../model/pulseVM';
import { Ecg } from './Ecg';
import { HrQueueChips } from './HrQueueChips';
import { InlineApproval } from './InlineApproval';
import { NeedsRow } from './NeedsRow';
import { RedCountBubble, RedPulsePanel, RedPulseShell } from './RedPulseShell';

const TILES: Readonly<Record<NeedTile, { readonly tone: TileTone; readonly icon: IconName }>> = {
  document: { tone: 'blue', icon: 'doc' },
  samples: { tone: 'amber', icon: 'box' },
  alert: { tone: 'amber', icon: 'alert' },
  training: { tone: 'green', icon: 'award' },
  review: { tone: 'blue', icon: 'clipboard' },
};

interface Props {
  vm: PulseVM;
  mode: EcgMode;
  labels: { readonly viewDetails: string };
  onEcgMeasured: (place: CardTarget) => void;
  onOpen: (target: string) => void;
}

/** What waits for the employee: the first request with a way to its answer, and a row for every other kind. */
export function PulseNeedsCard({ vm, mode, labels, onEcgMeasured, onOpen }: Props) {
  const { count, label, headline, chips, inline, overdue, rows } = vm;
  const panel = [
    inline && <InlineApproval vm={inline} viewDetails={labels.viewDetails} onOpen={onOpen} />,
    overdue && <NeedsRow tile="amber" icon="alert" {...overdue} />,
    ...rows.map(({ key, tile, ...row }) => (
      <NeedsRow key={key} {...row} tile={TILES[tile].tone} icon={TILES[tile].icon} onOpen={onOpen} />
    )),
  ].filter(Boolean);
  return (
    <RedPulseShell>
      <View style={styles.head}>
        <RedCountBubble count={count} />
        <Text variant="label" style={styles.label}>
          {label}
        </Text>
      </View>
      <Text variant="title" accessibilityRole="header" style={styles.headline}>
        {headline}
      </Text>
      <HrQueueChips chips={chips} />
      <View style={styles.beat}>
        <Ecg mode={mode} onMeasured={onEcgMeasured} />
      </View>
      {panel.length > 0 && (
        <RedPulsePanel>
          {Array.from(panel, (part, at) => (
            <Fragment key={at}>
              {at > 0 && <Divider />}
              {part}
            </Fragment>
          ))}
        </RedPulsePanel>
      )}
    </RedPulseShell>
  );
}

const { onFill } = tokens.textColors;
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 12 },
  label: { flex: 1, color: onFill },
  beat: { marginTop: 2, marginBottom: 6 },
  headline: { marginTop: 8, paddingHorizontal: 12, color: onFill },
});
