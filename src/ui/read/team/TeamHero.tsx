/*
 * Puts the body of a target in a padded card, with a caption above it that says whose target it
 * is, left out when scope is null or empty.
 */
import { TargetHeroBody, type TargetHero } from '@/ui/chart/TargetHeroBody';
import { PulseCard } from '@/ui/list/PulseCard';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** The target of a team, and whose it is. */
export function TeamHero({ hero, scope }: { hero: TargetHero; scope: string | null }) {
  return (
    <PulseCard style={{ gap: 8, padding: 16 }}>
      {scope ? (
        <Text variant="caption" style={{ color: tokens.textColors.secondary }}>
          {scope}
        </Text>
      ) : null}
      <TargetHeroBody h={hero} />
    </PulseCard>
  );
}
