import type { FrameTexts } from './TeamFrame';

/** Of the rules and of the structure, which are both changed online only. */
export const RULES_FRAME_TEXTS: FrameTexts = {
  offline: 'team_rules.offline_note',
  error: 'team_rules.couldnt_load',
  retry: 'team_rules.try_again',
  forbidden: 'team_rules.not_yours',
};
