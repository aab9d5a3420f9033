import type { RulesDraft, RulesSection } from '../data/rulesDraft';
import type { TeamRulesVM } from '../model/teamRulesVM';

export type EditDraft = (change: (draft: RulesDraft) => Partial<RulesDraft>) => void;
/** What a person is being picked for. */
export type Picker = { readonly kind: 'short'; readonly team: string } | { readonly kind: 'standin' | 'design' };

export interface SectionProps<Section extends RulesSection> {
  vm: TeamRulesVM[Section];
  edit: EditDraft;
  onPick: (picker: Picker) => void;
  /** The first day that can be chosen. */
  minDate: string;
}
