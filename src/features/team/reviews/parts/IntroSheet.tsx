import { View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { PulseCta } from '@/ui/button/PulseCta';
import { Tile } from '@/ui/list/Tile';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';

import { layout } from '../../kit/layout';
import { Line } from '../../kit/Line';
import { SheetHead } from '../../kit/SheetHead';

const FACTS = [
  ['eye', 'review360.fact_honest'],
  ['clock', 'review360.fact_draft'],
  ['send', 'review360.fact_final'],
] as const;

/** Every way out of it counts as starting. */
export function IntroSheet({ visible, onStart }: { visible: boolean; onStart: () => void }) {
  const t = useT();
  const title = t('review360.intro_title');
  return (
    <PulseSheet
      scroll
      avoidKeyboard={false}
      visible={visible}
      accessibilityLabel={title}
      onClose={onStart}
      footer={<PulseCta label={t('review360.intro_cta')} onPress={onStart} />}
    >
      <SheetBody>
        <Tile tone="green" icon="lock" size={48} />
        <SheetHead title={title} />
        <Line text={t('review360.intro_lead')} variant="para" />
        {FACTS.map(([icon, text]) => (
          <View key={text} style={layout.row}>
            <Tile tone="trust" icon={icon} size={32} />
            <Line text={t(text)} ink="primary" style={layout.grow} />
          </View>
        ))}
      </SheetBody>
    </PulseSheet>
  );
}
