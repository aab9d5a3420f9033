/*
 * Offers the brands as a group of radio rows in a card. The choice belongs to the parent: `value`
 * marks a row as selected, and a press hands the whole brand to `onPick`. `RadioRow` is exported
 * as well and knows nothing of brands, so other lists can use it with just a label.
 */
import { StyleSheet, View } from 'react-native';

import { pick } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { RadioGroup } from '@/ui/form/RadioGroup';
import { Card } from '@/ui/list/Card';
import { PressRow } from '@/ui/list/PressRow';
import { joinA11y } from '@/ui/text/joinA11y';
import { Text } from '@/ui/text/Text';
import { invalidRing } from '@/ui/theme/innerRing';
import { tokens } from '@/ui/theme/tokens';

import { brandPlatforms, configured, type SocialBrand } from '../data/socialBrand';
import { Hint } from './Hint';
import { look } from './look';
import { marksA11y, PlatformMarks } from './PlatformMark';
import { platformMarks } from './words';

interface Props {
  ctx: ViewContext;
  brands: readonly SocialBrand[];
  /**
   * Null, or an id that is not among `brands`, leaves each row unselected.
   */
  value: string | null;
  invalid: boolean;
  onPick: (brand: SocialBrand) => void;
}

export function BrandPicker({ ctx, brands, value, invalid, onPick }: Props) {
  // With no brands, a hint takes the place of an empty card.
  if (brands.length === 0) return <Hint text={ctx.t('social.no_brands')} />;
  return (
    <RadioGroup invalid={invalid} accessibilityLabel={ctx.t('design.brand')} style={invalid && styles.invalid}>
      <Card>
        {brands.map((brand, at) => {
          // The marks say which platforms `brandPlatforms` gives for the brand, so they all carry
          // the check of `ok`. `as const` keeps the literal type that a mark needs.
          const marks = platformMarks(ctx, brandPlatforms(brand)).map(({ platform, label }) => ({
            platform,
            label,
            state: 'ok' as const,
          }));
          // The note is also the switch: a brand that is not configured gets a text, and a row
          // whose note is not null is disabled. The reason therefore always stands beside a row
          // that cannot be pressed.
          const note = configured(brand) ? null : ctx.t('social.brand_not_configured');
          return (
            <RadioRow
              key={brand.brand_id}
              first={at === 0}
              label={pick(brand.name, ctx.lang)}
              note={note}
              disabled={note !== null}
              selected={brand.brand_id === value}
              marks={marks}
              onPress={() => onPick(brand)}
            />
          );
        })}
      </Card>
    </RadioGroup>
  );
}

interface RowProps {
  first: boolean;
  label: string;
  note?: string | null;
  marks?: Parameters<typeof marksA11y>[0];
  selected: boolean;
  disabled?: boolean;
  onPress: () => void;
}

/**
 * One shared list, so rows without marks do not get a new array on each render.
 */
const NO_MARKS = [] as const;

/**
 * `press` gathers `selected`, `disabled` and `onPress`. They go on to `PressRow` together, and the
 * first two also set the look of the row here. Label, note and marks are joined into one
 * accessibility label, so the row is named as a whole.
 */
export function RadioRow({ first, label, note, marks = NO_MARKS, ...press }: RowProps) {
  return (
    <PressRow
      {...press}
      accessibilityRole="radio"
      accessibilityLabel={joinA11y(label, note, marksA11y(marks))}
      style={[look.row, !first && look.hairline, press.disabled && styles.disabled]}
    >
      <View style={[styles.dot, press.selected && styles.chosen]} />
      <View style={look.fill}>
        <Text variant="label" weight={press.selected ? 'semibold' : 'medium'} style={look.primary}>
          {label}
        </Text>
        {note ? (
          <Text variant="caption" style={look.secondary}>
            {note}
          </Text>
        ) : null}
      </View>
      <View style={look.line}>
        <PlatformMarks marks={marks} />
      </View>
    </PressRow>
  );
}

/**
 * The chosen dot is drawn by its border alone: 20 wide with 6 on each side leaves a hole of 8,
 * against 17 when it is not chosen.
 */
const styles = StyleSheet.create({
  invalid: { ...invalidRing({ x: 2, y: 2 }), borderRadius: 20 },
  disabled: { opacity: 0.55 },
  dot: { width: 20, height: 20, borderRadius: 10, borderWidth: 1.5, borderColor: tokens.line.hair2 },
  chosen: { borderWidth: 6, borderColor: tokens.brand.trust },
});
