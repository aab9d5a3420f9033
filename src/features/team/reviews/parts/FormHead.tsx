import { useState } from 'react';
import { View } from 'react-native';

import { isolateNumber } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';
import { GhostButton } from '@/ui/button/GhostButton';
import { RoundIcon } from '@/ui/button/RoundIcon';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';

import { layout } from '../../kit/layout';
import { Line } from '../../kit/Line';
import { SheetHead } from '../../kit/SheetHead';
import { SCALE } from '../data/reviewDraft';
import { Segments } from './Segments';

/** What the five steps mean. */
function KeySheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const t = useT();
  const title = t('review360.info_label');
  return (
    <PulseSheet
      scroll
      visible={visible}
      accessibilityLabel={title}
      onClose={onClose}
      header={<SheetHead title={title} />}
    >
      <SheetBody>
        {SCALE.map((n) => (
          <Line
            key={n}
            text={t('review360.rate_a11y', { n, word: t(`review360.scale_${n}`) })}
            variant="body"
            ink="primary"
          />
        ))}
        <Line text={t('review360.fact_honest')} />
        <GhostButton label={t('review360.close')} onPress={onClose} />
      </SheetBody>
    </PulseSheet>
  );
}

/** The person's role, and how far the form is. */
export function FormHead({ meta, answered, total }: { meta: string; answered: number; total: number }) {
  const t = useT();
  const [isKeyOpen, setIsKeyOpen] = useState(false);
  return (
    <View style={[layout.row, { paddingBottom: 6 }]}>
      <View style={[layout.grow, { gap: 6 }]}>
        <View style={layout.row}>
          <Line text={meta} variant="caption" numberOfLines={1} style={layout.grow} />
          <Line text={isolateNumber(`${answered} / ${total}`)} variant="label" ink="primary" />
        </View>
        <Segments total={total} answered={answered} />
      </View>
      <RoundIcon icon="info" accessibilityLabel={t('review360.info_label')} onPress={() => setIsKeyOpen(true)} />
      <KeySheet visible={isKeyOpen} onClose={() => setIsKeyOpen(false)} />
    </View>
  );
}
