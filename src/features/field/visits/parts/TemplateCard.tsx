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
  const t = useT();
  const template = useMatchingTemplate(clientId).data;
  if (!template) return null;
  const { target_duration_min: minutes, suggested_samples: samples } = template;
  function apply(chosen: VisitTemplate): void {
    haptics.play('success');
    onApply(chosen);
  }
  return (
    <FileCard icon="bulb-outline" title={template.name ?? t('visits.template.title')}>
      <Hint text={(minutes ?? 0) > 0 && t('visits.template.minutes', { m: minutes })} />
      {[...new Set([...template.talking_points, ...template.checklist])].map((point) => (
        <Hint key={point} text={`• ${isolate(point)}`} />
      ))}
      <Hint text={samples.length > 0 && t('visits.template.samples', { names: samples.map(isolate).join(' · ') })} />
      {isApplied ? (
        <Hint tone="green" text={t('visits.template.applied')} />
      ) : (
        <TextLink icon="add" label={t('visits.template.apply')} onPress={() => apply(template)} />
      )}
    </FileCard>
  );
}
