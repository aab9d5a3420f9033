import { useT } from '@/core/lang/useT';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { type RulePrompt, RuleSheet } from '../../client-file/RuleSheet';
import { Err } from '../../kit/captions';
import { showCrmToast } from '../../kit/CrmToast';
import { useFieldWrite } from '../../kit/useFieldWrite';
import { visitWrites } from '../../workday/visitWrites';
import { reportPin } from '../data/reportPin';

const FAR: RulePrompt = { kind: 'far_start' };

interface Props {
  visitId: string;
  visible: boolean;
  onClose: () => void;
  onAnswered: () => void;
}

/** Why the visit began far from the client's confirmed pin. */
export function FarStartSheet({ visitId, visible, onClose, onAnswered }: Props) {
  const t = useT();
  const write = useFieldWrite('visits.saveFailed');
  async function answer(isWrongPin: boolean): Promise<void> {
    const end = await write.send(visitWrites.update({ visitId, metadata: { wrong_pin_reported: isWrongPin } }));
    if (end?.kind !== 'done') return;
    if (isWrongPin) showCrmToast(t(reportPin(visitId) ? 'clientChange.sheet.queued' : 'clientChange.sheet.failed'));
    onAnswered();
  }
  return (
    <RuleSheet prompt={visible ? FAR : null} onClose={onClose}>
      <Err text={write.notice} />
      <GlassCta dark label={t('visitRules.far.wrongPin')} disabled={write.busy} onPress={() => void answer(true)} />
      <GlassCta dark label={t('visitRules.far.elsewhere')} disabled={write.busy} onPress={() => void answer(false)} />
    </RuleSheet>
  );
}
