import type { IconName } from './icon/glyphs';
import type { TileTone } from './theme/tones';

declare module '@/core/feature/area' {
  interface HubLook {
    readonly icon: IconName;
    readonly tone: TileTone;
  }
}
