import { useState } from 'react';
import { View } from 'react-native';

import { PulseIcon } from '@/ui/icon/PulseIcon';

import { usePoHome } from '../data/session';
import { Alert } from '../kit/Alert';
import { Badge } from '../kit/Badge';
import { Chip, TabStrip } from '../kit/Chip';
import { box, TONES } from '../kit/look';
import { PoFrame } from '../kit/PoFrame';
import { Meta } from '../kit/PoText';
import { QuietLine } from '../kit/Section';
import { usePoCtx, usePoNav } from '../kit/usePoCtx';
import { poPermitPath } from '../links';
import { ALL_BRANDS, brandTabs, inBrand } from '../model/brand';
import { permitSummary } from '../model/permits';
import { poMay } from '../model/rights';
import { usePermitsRead } from '../reads/lists';
import { LetterSheet } from './LetterSheet';
import { PermitCard } from './PermitCard';

export function PermitsScreen() {
  const { t, lang } = usePoCtx();
  const { open } = usePoNav();
  const read = usePermitsRead();
  const [brand, setBrand] = useState(ALL_BRANDS);
  const [isWriting, setIsWriting] = useState(false);
  const [isSent, setIsSent] = useState(false);
  const cards = read.data ?? [];
  const shown = cards.filter((card) => inBrand(card.brand, brand));
  const { action, fine } = permitSummary(shown);
  const tabs = brandTabs(
    cards.map((card) => card.brand),
    lang,
    t('po.tab_all'),
  );
  function write(): void {
    setIsSent(false);
    setIsWriting(true);
  }
  return (
    <PoFrame
      title={t('po.permits_title')}
      read={read}
      tab="permits"
      trailing={
        poMay(usePoHome(), 'permits.view') && (
          <Chip
            label={t('po.letter_btn')}
            before={<PulseIcon name="camera" size={16} color={TONES.red.ink} />}
            onPress={write}
          />
        )
      }
      top={cards.length > 0 && <TabStrip items={tabs} value={brand} onChange={setBrand} />}
      over={<LetterSheet visible={isWriting} onClose={() => setIsWriting(false)} onSent={() => setIsSent(true)} />}
    >
      {cards.length === 0 ? (
        <QuietLine text={t('po.permits_empty')} />
      ) : (
        <View style={box.wrap}>
          <Badge tone="red" text={t('po.sum_action', { count: action })} />
          <Badge tone="green" text={t('po.sum_fine', { count: fine })} />
          <Meta variant="caption">{t('po.tap_details')}</Meta>
        </View>
      )}
      {isSent && <Alert tone="green" icon="check" text={t('po.letter_sent')} />}
      {shown.map((card) => (
        <PermitCard key={card.key} card={card} onOpen={() => open(poPermitPath(card.key))} />
      ))}
    </PoFrame>
  );
}
