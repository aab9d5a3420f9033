/*
 * Holds the Arabic wording of the training settings, title and push messages, under the same keys
 * as the English list. The names in double braces are filled in by name and must stay spelled as
 * they are there.
 */
import type { Texts } from '@/core/lang/i18n';

/**
 * Counts stand after a fixed label, because an Arabic noun changes its form with the number; this
 * way one text fits any count.
 */
export const ar: Texts = {
  'training.setting_show_on_board': 'خلّي اسمي بلوحة الفريق',
  'training.setting_streak_reminder': 'ذكّرني حتى ما ينقطع تدريبي',
  'training.title': 'التدريب',

  'training.push_assigned_title': 'عندك تدريب جديد',
  'training.push_assigned_body': '{{course}} من {{from}}، كمّله قبل {{date}}',
  'training.push_assigned_body_hr': '{{course}}، كمّله قبل {{date}}',
  'training.push_due_title': '{{course}}: الأيام الباقية {{days}}',
  'training.push_due_body': 'الدروس الباقية: {{lessons}}',
  'training.push_overdue_title': '{{course}}: فات موعده',
  'training.push_overdue_body': 'الدروس الباقية: {{lessons}}',
  'training.push_team_overdue_title': '{{course}}: المتأخرين من فريقك {{people}}',
  'training.push_team_overdue_body': 'ذكّرهم حتى يكملون',
  'training.push_streak_title': 'استمر، ماشي زين',
  'training.push_streak_body': 'درس قصير اليوم يحافظ على تقدمك',
  'training.push_nudge_title': 'كمّل تدريبك',
  'training.push_nudge_body': '{{course}}: المدة بالدقائق {{minutes}}',
};
