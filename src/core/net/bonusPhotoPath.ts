import { clock } from '@/platform/clock/clock';

/** Where a photo goes in the bucket of bonus photos. Never the same twice. */
export const bonusPhotoPath = (brandId: string, employeeId: string, name: string | number): string =>
  `${brandId}/${employeeId}/${clock.now()}-${name}.jpg`;
