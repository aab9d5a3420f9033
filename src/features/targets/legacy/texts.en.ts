export const en = {
  'targets.remaining': 'Remaining to target: {{amount}} IQD',
  'targets.sold': 'Sold this month',
  'targets.target': 'Target',
  'targets.visitsEyebrow': 'Visits target',
  'targets.ofN': 'of {{n}}',
  'targets.doctors': 'Doctors',
  'targets.pharmacies': 'Pharmacies',
  'targets.visitsLeft': '{{n}} visits left this month',
  'targets.noVisitsTarget': 'No visits target set for this month yet — it is set by management in the dashboard.',
  'targets.loadError': 'Couldn’t load your targets. Pull to retry.',
};

declare module '@/core/lang/i18n' {
  interface Catalogue {
    legacyTargets: typeof en;
  }
}
