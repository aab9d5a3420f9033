export const en = {
  'workDay.title': 'Work day',
  'workDay.none': 'No work day is open',
  'workDay.since': 'At work since {{time}}',
  'workDay.unsent': 'Not sent yet',
  'workDay.start': 'Start the day',
  'workDay.end': 'End the day',
  'workDay.endTitle': 'End your work day?',
  'workDay.switch.confirmTitle': 'Done for today?',
  'workDay.endBody': 'Your route stops being recorded. You can start again later.',
  'workDay.startFailed': 'The day did not start',
  'workDay.endFailed': 'The day did not end',
  'workDay.ok': 'OK',
  'workDay.error.view_only': 'You are looking at somebody else’s app, so nothing can be changed.',
  'workDay.error.not_entitled': 'Field work is not switched on for your account.',
  'workDay.error.session': 'Your sign-in has changed. Try again.',
  'workDay.error.other': 'Try again. If it keeps happening, report this code: {{code}}',
  'workDay.notice.title': 'Your work day is running',
  'workDay.notice.body': 'Your route is recorded until you end the day.',

  'workDay.ready.title': 'Before the day can start:',
  'workDay.ready.location_on': 'Location is switched off',
  'workDay.ready.location_allowed': 'The app may not use your location',
  'workDay.ready.location_precise': 'Your location is only approximate',
  'workDay.ready.camera': 'The app may not use the camera',
  'workDay.fix.location_on': 'Switch on',
  'workDay.fix.allow': 'Allow',
  'workDay.fix.settings': 'Settings',

  'myDay.visitTime.title': 'Visit time',
  'myDay.visitTime.current': 'Set for {{time}}',
  'myDay.visitTime.hint': 'The phone reminds you ten minutes before.',
  'myDay.visitTime.remove': 'Remove the time',
  'myDay.visitTime.change': 'Pick a time',
  'myDay.visitTime.notifTitle': 'Your visit to {{name}} is coming up',
  'myDay.visitTime.notifBody': 'It is set for {{time}}.',
};

declare module '@/core/lang/i18n' {
  interface Catalogue {
    workDay: typeof en;
  }
}
