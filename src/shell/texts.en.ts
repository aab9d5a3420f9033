export const en = {
  'update_gate.version': 'Version {{version}}',
  'update_gate.title': 'Tarvo needs an update',
  'update_gate.body': 'This version is too old to go on with. Get the new one and carry on.',
  'update_gate.cta': 'Get the new version',
  'update_gate.fine': 'Everything that you have sent or saved is safe',
  'update_gate.restart_title': 'An update is ready',
  'update_gate.restart_body': 'Tarvo has to restart for it. That takes a few seconds.',
  'update_gate.restart_cta': 'Restart now',
  'update_gate.restart_later': 'Later',
};

declare module '@/core/lang/i18n' {
  interface Catalogue {
    shell: typeof en;
  }
}
