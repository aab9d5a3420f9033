import { useState } from 'react';
import { View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { NextVisitPicker } from '../../client-file/NextVisitPicker';
import { Err } from '../../kit/captions';
import { failedLine } from '../../kit/failureText';
import { look } from '../../kit/look';
import { Sheet } from '../../kit/Sheet';
import type { Save } from '../../kit/useSave';

interface Props {
  visible: boolean;
  onClose: () => void;
  save: Save;
  onEnd: (nextVisit: Date | null) => void;
}

export function EndSheet({ visible, onClose, save, onEnd }: Props) {
  const t = useT();
  const [next, setNext] = useState<Date | null>(null);
  const footer = (
    <View style={look.stack}>
      <Err text={failedLine(t, 'visit.errors.endTitle', save.error)} />
      <GlassCta
        icon="checkmark"
        label={t(save.busy ? 'visit.endingShort' : 'visit.endConfirm')}
        disabled={save.busy}
        onPress={() => onEnd(next)}
      />
    </View>
  );
  return (
    <Sheet
      visible={visible}
      onClose={() => !save.busy && onClose()}
      title={t('visit.nextTitle')}
      sub={t('visit.nextSub')}
      footer={footer}
    >
      <NextVisitPicker value={next} onChange={setNext} />
    </Sheet>
  );
}
