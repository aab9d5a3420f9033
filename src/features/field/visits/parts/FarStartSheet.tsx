import { useT } from '@/core/lang/useT';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { type RulePrompt, RuleSheet } from '../../client-file/RuleSheet';
import { Err } from '../../kit/captions';
import { showCrmToast } from '../../kit/CrmToast';
import { failedLine } from '../../kit/failureText';
import { useSave } from '../../kit/useSave';
import { useUpdateVisit } from '../../workday/visitWrites';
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
  const [t, save, update] = [useT(), useSave(), useUpdateVisit()];
  const answer = (isWrongPin: boolean) =>
    save.run(async () => {
      await update.mutateAsync({ visitId, metadata: { wrong_pin_reported: isWrongPin } });
      if (isWrongPin && reportPin(visitId)) showCrmToast(t('clientChange.sheet.queued'));
    }, onAnswered);
  return (
    <RuleSheet prompt={visible ? FAR : null} onClose={onClose}>
      <Err text={failedLine(t, 'visits.saveFailed', save.error)} />
      <GlassCta dark label={t('visitRules.far.wrongPin')} disabled={save.busy} onPress={() => answer(true)} />
      <GlassCta dark label={t('visitRules.far.elsewhere')} disabled={save.busy} onPress={() => answer(false)} />
    </RuleSheet>
  );
}
