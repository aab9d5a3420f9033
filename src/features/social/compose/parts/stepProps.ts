import type { SocialBase } from '../../kit/useSocialBase';
import type { ChangeDraft, SocialDraft } from '../model/draft';
import type { SectionTexts } from '../model/problems';

export interface StepProps {
  base: SocialBase;
  draft: SocialDraft;
  errors: SectionTexts;
  change: ChangeDraft;
}
