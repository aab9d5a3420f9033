/*
 * Prepares a photo as proof of a visit: shrinks it to a JPEG, then has the context, time, place
 * and name drawn on it. `watermarkPhoto` runs the two steps in order and falls back to the result
 * of the step before when one fails, while `stampLines` decides what is written.
 */
import { currentLanguage } from '@/core/lang/i18n';
import { clock } from '@/platform/clock/clock';
import { files } from '@/platform/files/files';
import { images } from '@/platform/images/images';
import type { StampLines } from '@/platform/stamp/port';
import { stamp } from '@/platform/stamp/stamp';
import { Fonts } from '@/ui/looks/glass/brand';

import { pointOf } from '../base/distance';

const WATERMARK_MAX_EDGE_PX = 1600;
const SHRUNK_QUALITY = 0.85;

export interface WatermarkMeta {
  /** Such as "TARVO · VISIT". */
  readonly context: string;
  readonly subtitle?: string;
  readonly takenAt?: Date;
  readonly lat?: number | null;
  readonly lng?: number | null;
  readonly repName?: string;
}

const WHEN = { year: 'numeric', month: 'short', day: 'numeric', hour: '2-digit', minute: '2-digit' } as const;

/**
 * Only the context and the time are sure to be there; subtitle, place and name drop out when
 * missing. `place` is what remains of the meta, the coordinates.
 */
function stampLines({ context, subtitle, takenAt, repName, ...place }: WatermarkMeta, rtl: boolean): StampLines {
  const point = pointOf(place);
  // The fixed locale keeps the date in English with Latin digits, also when the app is in Arabic.
  // Without `takenAt` the stamp shows the present moment, so an older photo needs it passed.
  const when = new Intl.DateTimeFormat('en-US', WHEN).format(takenAt ?? clock.now());
  // Five decimals of a degree are about one metre.
  const gps = point && `GPS  ${point.lat.toFixed(5)}, ${point.lng.toFixed(5)}`;
  return {
    rtl,
    label: [
      { text: context, fontFamily: Fonts.bodyBold, size: 18, letterSpacing: 1 },
      ...(subtitle ? [{ text: subtitle, fontFamily: Fonts.arabicBody, size: 16, gap: 2 }] : []),
    ],
    band: [
      { text: when, fontFamily: Fonts.bodySemi, size: 18 },
      ...(gps ? [{ text: gps, fontFamily: Fonts.body, size: 14, gap: 4, opacity: 0.85 }] : []),
      ...(repName ? [{ text: repName, fontFamily: Fonts.arabicBody, size: 14, gap: 2, opacity: 0.75 }] : []),
    ],
  };
}

/**
 * Never fails: without a stamp it gives the shrunk photo, or `uri` itself. Delete any other file than `uri` after use.
 * One `PhotoWatermarker` has to be mounted meanwhile.
 */
export async function watermarkPhoto(uri: string, meta: WatermarkMeta): Promise<string> {
  const shrunk = (await images.toJpeg(uri, WATERMARK_MAX_EDGE_PX, SHRUNK_QUALITY).catch(() => null))?.uri ?? uri;
  const stamped = await stamp.draw(shrunk, stampLines(meta, currentLanguage() === 'ar')).catch(() => null);
  // The shrunk copy is only a step on the way once a stamped file exists. Without a stamp it is
  // the result itself and has to stay, and when shrinking failed it is the caller's own `uri`.
  if (stamped && shrunk !== uri) files.removeUri(shrunk);
  return stamped ?? shrunk;
}
