import { isolate } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';
import { haptics } from '@/platform/haptics/haptics';

import { Hint } from '../../kit/captions';
import { FileCard } from '../../kit/FileCard';
import { TextLink } from '../../kit/TextLink';
import { useMatchingTemplate, type VisitTemplate } from '../data/templates';

interface Props {
  clientId: string;
  isApplied: boolean;
  onApply: (template: VisitTemplate) => void;
}

export function TemplateCard({ clientId, isApplied, onApply }: Props) {
  const [t, template] = [useT(), useMatchingTemplate(clientId).data];
  if (!template) return null;
  function apply(chosen: VisitTemplate): void {
    haptics.play('success');
    onApply(chosen);
  }
  return (
    <FileCard icon="bulb-outline" title={template.name ?? t('visits.template.title')}>
      {[...template.talking_points, ...template.checklist].map((point) => (
        <Hint key={point} text={`• ${isolate(point)}`} />
      ))}
      {isApplied ? (
        <Hint tone="green" text={t('visits.template.applied')} />
      ) : (
        <TextLink icon="add" label={t('visits.template.apply')} onPress={() => apply(template)} />
      )}
    </FileCard>
  );
}
