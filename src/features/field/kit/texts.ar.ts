/*
 * The Arabic words for reactions, client pins, sign photos and failed or stale reads, under the
 * same keys as `en`. A key that is added or renamed there has to follow here.
 */
import type { Texts } from '@/core/lang/i18n';

/**
 * The wording is everyday Iraqi speech, not formal Arabic; new lines should keep that voice.
 */
export const ar: Texts = {
  'call.reaction.negative': 'سلبي',
  'call.reaction.neutral': 'محايد',
  'call.reaction.positive': 'إيجابي',

  'clientPin.verified': 'الموقع مثبّت',
  'clientPin.unverified': 'الموقع مو مثبّت',

  'signPhoto.open': 'افتح الكاميرا',
  'signPhoto.retake': 'صوّر مرة ثانية',
  'signPhoto.warming': 'الكاميرا دتجهز…',
  'signPhoto.shoot': 'صوّر',
  'signPhoto.locating': 'دنحدد موقعك…',
  'signPhoto.refused': 'التطبيق ما عنده إذن الكاميرا. اسمح بيه من إعدادات التلفون.',
  'signPhoto.failed': 'الكاميرا ما أخذت صورة. جرّب مرة ثانية.',
  'signPhoto.libraryNeeded': 'التطبيق يحتاج إذن الوصول للصور',
  'fieldRead.failed': 'ما كدرنا نجيب البيانات.',
  'fieldRead.stale': 'ممكن هاي البيانات قديمة.',
};
