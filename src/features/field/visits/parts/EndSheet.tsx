import { useState } from 'react';
import { View } from 'react-native';

import type { Write } from '@/core/feature/useWrite';
import { useT } from '@/core/lang/useT';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { NextVisitPicker } from '../../client-file/NextVisitPicker';
import { Err } from '../../kit/captions';
import { look } from '../../kit/look';
import { Sheet } from '../../kit/Sheet';

interface Props {
  visible: boolean;
  onClose: () => void;
  write: Write;
  onEnd: (nextVisit: Date | null) => void;
}

export function EndSheet({ visible, onClose, write, onEnd }: Props) {
  const t = useT();
  const [next, setNext] = useState<Date | null>(null);
  const footer = (
    <View style={look.stack}>
      <Err text={write.notice} />
      <GlassCta
        icon="checkmark"
        label={t(write.busy ? 'visit.endingShort' : 'visit.endConfirm')}
        disabled={write.busy}
        onPress={() => onEnd(next)}
      />
    </View>
  );
  return (
    <Sheet visible={visible} onClose={onClose} title={t('visit.nextTitle')} sub={t('visit.nextSub')} footer={footer}>
      <NextVisitPicker value={next} onChange={setNext} />
    </Sheet>
  );
}
