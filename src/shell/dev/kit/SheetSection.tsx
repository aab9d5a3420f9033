import { useState } from 'react';
import { View } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Sample } from './Sample';
import { useSay } from './useSay';

const LINES = Array.from({ length: 24 }, (_, at) => at + 1);

export function SheetSection() {
  const say = useSay();
  const [open, setOpen] = useState<'short' | 'long' | null>(null);
  const [closed, setClosed] = useState(0);
  const close = () => setOpen(null);
  const report = () => setClosed((count) => count + 1);
  const title = say('سحب الطلب؟', 'Withdraw the request?');
  const listTitle = say('اختر الصيدلية', 'Choose the pharmacy');
  return (
    <Sample name={`PulseSheet · closed ${closed}`}>
      <GhostButton label={say('ورقة قصيرة', 'Short sheet')} onPress={() => setOpen('short')} />
      <GhostButton label={say('ورقة طويلة', 'Long sheet')} onPress={() => setOpen('long')} />
      <PulseSheet
        visible={open === 'short'}
        onClose={close}
        onClosed={report}
        accessibilityLabel={title}
        header={<SheetTitle text={title} />}
      >
        <View style={{ paddingHorizontal: 20, gap: 14 }}>
          <Text variant="para" style={{ color: tokens.textColors.secondary }}>
            {say('يعود رصيدك كما كان، ويصل إشعار إلى علي حسن.', 'Your balance is restored and Ali Hassan is told.')}
          </Text>
          <PulseCta label={say('سحب الطلب', 'Withdraw')} onPress={close} />
          <GhostButton label={say('إبقاء الطلب', 'Keep it')} onPress={close} />
        </View>
      </PulseSheet>
      <PulseSheet
        scroll
        visible={open === 'long'}
        onClose={close}
        onClosed={report}
        accessibilityLabel={listTitle}
        header={<SheetTitle text={listTitle} />}
        footer={<PulseCta label={say('تم', 'Done')} onPress={close} />}
      >
        <View style={{ paddingHorizontal: 20 }}>
          {LINES.map((line) => (
            <Text key={line} variant="body" style={{ paddingVertical: 14 }}>
              {say(`صيدلية الرافدين ${line}`, `Rafidain Pharmacy ${line}`)}
            </Text>
          ))}
        </View>
      </PulseSheet>
    </Sample>
  );
}

function SheetTitle({ text }: { text: string }) {
  return (
    <Text variant="sheetTitle" accessibilityRole="header" style={{ color: tokens.textColors.primary }}>
      {text}
    </Text>
  );
}
