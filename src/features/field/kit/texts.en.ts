/**
 * The English words for reactions, client pins, sign photos and failed or stale reads. The type of
 * this object is also what makes its keys known to the translation module, so adding a line here
 * adds a key.
 */
export const en = {
  'call.reaction.negative': 'Negative',
  'call.reaction.neutral': 'Neutral',
  'call.reaction.positive': 'Positive',

  'clientPin.verified': 'Location confirmed',
  'clientPin.unverified': 'Location not confirmed',

  'signPhoto.open': 'Open the camera',
  'signPhoto.retake': 'Take another photo',
  'signPhoto.warming': 'The camera is getting ready…',
  'signPhoto.shoot': 'Take the photo',
  'signPhoto.locating': 'Finding your location…',
  'signPhoto.refused': 'The app may not use the camera. Allow it in the phone’s settings.',
  'signPhoto.failed': 'The camera took no photo. Try again.',
  'signPhoto.libraryNeeded': 'Photo library permission needed',
  'fieldRead.failed': 'This could not be loaded.',
  'fieldRead.stale': 'This may be out of date.',
};

/**
 * Merges these keys into the shared `Catalogue` interface. It exists for the type checker alone
 * and registers no text at run time.
 */
declare module '@/core/lang/i18n' {
  interface Catalogue {
    fieldKit: typeof en;
  }
}
