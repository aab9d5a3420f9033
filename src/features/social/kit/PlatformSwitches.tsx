/*
 * Lists the platforms as switches, with the choice held by the parent. A switch reports its
 * platform to `onToggle` and does not change by itself until `chosen` does.
 */
import { View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { Card } from '@/ui/list/Card';

import { type Platform, PLATFORMS } from '../data/platforms';
import type { SocialBrand } from '../data/socialBrand';
import { look } from './look';
import { LETTERS, PlatformMark } from './PlatformMark';
import { ToggleRow } from './ToggleRow';
import { platformName } from './words';

interface Props {
  ctx: ViewContext;
  brand: SocialBrand | undefined;
  chosen: readonly Platform[];
  onToggle: (platform: Platform) => void;
}

/** A platform that the brand has lost can still be switched off. */
export function PlatformSwitches({ ctx, brand, chosen, onToggle }: Props) {
  return (
    <Card>
      {PLATFORMS.map((platform, at) => {
        const [label, on] = [platformName(ctx, platform), chosen.includes(platform)];
        // Without a brand, a platform counts as available just when it is chosen. If the brand has
        // lost instagram but it is still chosen, the switch is dimmed yet works; once it is off,
        // it is disabled and cannot come back on.
        const isAvailable = brand ? brand[platform] : on;
        return (
          <View key={platform} style={at > 0 && look.hairline}>
            <ToggleRow
              label={label}
              sub={brand && !isAvailable ? ctx.t('social.no_account_on', { platform: label }) : null}
              lead={<PlatformMark platform={platform} label={label} state={isAvailable ? undefined : 'off'} />}
              leadText={LETTERS[platform]}
              on={on}
              disabled={!isAvailable && !on}
              onChange={() => onToggle(platform)}
            />
          </View>
        );
      })}
    </Card>
  );
}
