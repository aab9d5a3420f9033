export const en = {
  // what the employee has put on Today
  'shortcuts.edit_hint': 'Tap a shortcut to change it',
  'shortcuts.done': 'Done',
  'shortcuts.add': 'Add',
  'shortcuts.empty_a11y': 'Add a shortcut',
  'shortcuts.edit_a11y': 'Hold to edit',
  'shortcuts.remove_a11y': 'Remove {{name}}',
  'shortcuts.badge_a11y': '{{name}}, {{count}}',
  'shortcuts.empty_slot': 'Free place',
  'shortcuts.order_hint': 'They stand at the top of Today. Drag them into your order',
  'shortcuts.pick': 'Choose a shortcut',
  'shortcuts.new_requests': 'New requests',
  'shortcuts.pin_a11y': 'Put {{name}} on Today',
  'shortcuts.replace_title': 'Your shortcuts are full',
  'shortcuts.replace_sub': 'Choose the one that makes room',
  'shortcuts.replace': 'Replace it',
};

declare module '@/core/lang/i18n' {
  interface Catalogue {
    services: typeof en;
  }
}
