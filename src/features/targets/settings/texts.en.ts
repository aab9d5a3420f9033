/**
 * Holds the English texts of the team settings and adds their type to the app's catalogue. The
 * keys are flat strings with a shared prefix, and the word tables and components refer to them by
 * key. Changing a value alters what is shown, while renaming a key means changing its users too.
 */
export const en = {
  'team_settings.title': 'Team settings',
  'team_settings.targets_edit': 'Who may set targets',
  'team_settings.targets_edit_note': 'They set the targets of their own team, and never their own',
  'team_settings.target_mode_title': 'How targets are set',
  'team_settings.mode_applies_note': 'It holds for every month, in this brand alone',
  'team_settings.exceptions': 'Different for',
  'team_settings.add_person': 'Add a person',
  'team_settings.search': 'Search your team',
  'team_settings.as_role': 'The same as the others',
  'team_settings.allowed': 'Allowed',
  'team_settings.not_allowed': 'Not allowed',
  'team_settings.individual_note': 'A figure of their own, set on the board',
  'team_settings.team_sum_note': 'What the people under them are to sell together',
  'team_settings.own_sales': 'Own sales',
  'team_settings.team_sales': "The team's sales",
  'team_settings.own_orders': 'Own orders',
  'team_settings.own_orders_note': 'What pharmacies ordered through them',
  'team_settings.alpha': "Alpha's sales",
  'team_settings.alpha_note': 'What was sold in their province, each product up to its target',
  'team_settings.save': 'Save',
  'team_settings.error_shared_brand': 'Others work with this brand too, so its rule cannot be changed here',
  'team_settings.error_no_answer': 'No answer came. Look below whether the change holds',
};

declare module '@/core/lang/i18n' {
  // Merges with the interface of the same name in the i18n module and adds types only; no text is
  // registered here at run time. The entry follows the table through `typeof en`.
  interface Catalogue {
    targetsSettings: typeof en;
  }
}
