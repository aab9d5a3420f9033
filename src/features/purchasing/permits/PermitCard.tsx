import { isolateText } from '@/core/format/bidi';

import { Alert } from '../kit/Alert';
import { ListLine } from '../kit/ListLine';
import { BrandMark } from '../kit/Mark';
import { Legend, PermitBar } from '../kit/PermitBar';
import { Section } from '../kit/Section';
import { usePoCtx } from '../kit/usePoCtx';
import { expiryPill, permitLegend, permitNote, type PoPermitCard } from '../model/permits';

export function PermitCard({ card, onOpen }: { card: PoPermitCard; onOpen?: () => void }) {
  const ctx = usePoCtx();
  const note = permitNote(ctx, card);
  return (
    <Section>
      <ListLine
        leading={<BrandMark of={card.brand} />}
        title={isolateText(card.name)}
        badge={expiryPill(ctx, card.ended, card.days)}
        onPress={onOpen}
      />
      <PermitBar bar={card.math.bar} />
      <Legend dots={permitLegend(ctx, card)} />
      {note && <Alert {...note} icon={card.ended ? 'info' : 'alert'} />}
    </Section>
  );
}
