import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, TextInput, View } from 'react-native';

import { rtlInputAlign } from '@/core/format/direction';
import { CheckBox } from '@/ui/form/CheckBox';
import { PressRow } from '@/ui/list/PressRow';
import { resolveTextStyle } from '@/ui/text/fonts';
import { Text } from '@/ui/text/Text';
import { hidden } from '@/ui/theme/hidden';
import { tokens } from '@/ui/theme/tokens';

import { PulseSheet } from './PulseSheet';
import { SheetBody } from './SheetBody';

export interface FilterOption {
  /** May be empty: that one stands for all. */
  readonly key: string;
  readonly label: string;
  readonly count: string | null;
  readonly selected: boolean;
}

interface Search {
  readonly value: string;
  readonly onChange: (text: string) => void;
  readonly placeholder: string;
}

interface Props {
  visible: boolean;
  title?: string;
  options: readonly FilterOption[];
  /** The owner closes the sheet: choosing alone does not. */
  onChoose: (key: string) => void;
  onClose: () => void;
  onClosed?: () => void;
  search?: Search;
  /** More options are on their way. The text is for screen readers. */
  loading?: string | null;
  /** Several can be chosen: `onChoose` then ticks or unticks. */
  multiple?: boolean;
  /** Stays below the list, such as a button that ends the choosing. */
  footer?: ReactNode;
}

/** A choice out of a list that may be long. */
export function OptionSheet({ visible, title, options, onChoose, search, loading, multiple = false, ...sheet }: Props) {
  return (
    <PulseSheet scroll persistTaps visible={visible} accessibilityLabel={title} {...sheet}>
      <SheetBody>
        {title ? (
          <Text variant="sheetTitle" accessibilityRole="header" style={styles.ink}>
            {title}
          </Text>
        ) : null}
        {search && <SearchField {...search} />}
        <View role={multiple ? 'group' : 'radiogroup'} accessibilityLabel={title}>
          {options.map((option, i) => (
            <Option
              key={option.key}
              option={option}
              next={i > 0}
              multiple={multiple}
              onPress={() => onChoose(option.key)}
            />
          ))}
        </View>
        {loading ? (
          <ActivityIndicator accessibilityLabel={loading} color={textColors.blueInk} style={styles.first} />
        ) : null}
      </SheetBody>
    </PulseSheet>
  );
}

function SearchField({ value, onChange, placeholder }: Search) {
  return (
    <TextInput
      value={value}
      onChangeText={onChange}
      placeholder={placeholder}
      placeholderTextColor={textColors.secondary}
      accessibilityLabel={placeholder}
      autoCorrect={false}
      style={[
        styles.search,
        { fontFamily: resolveTextStyle({ variant: 'body', children: value || placeholder })?.fontFamily },
      ]}
    />
  );
}

interface OptionProps {
  option: FilterOption;
  next: boolean;
  multiple: boolean;
  onPress: () => void;
}

function Option({ option, next, multiple, onPress }: OptionProps) {
  const { label, count, selected } = option;
  return (
    <PressRow
      accessibilityRole={multiple ? 'checkbox' : 'radio'}
      accessibilityLabel={count ? `${label} ${count}` : label}
      selected={selected}
      onPress={onPress}
      dim={0.8}
      style={next ? styles.next : styles.first}
    >
      {multiple ? <CheckBox on={selected} /> : <View {...hidden()} style={selected ? styles.chosen : styles.ring} />}
      <Text variant="body" weight={selected ? 'semibold' : 'regular'} style={styles.label}>
        {label}
      </Text>
      {count ? (
        <Text variant="caption" style={styles.count}>
          {count}
        </Text>
      ) : null}
    </PressRow>
  );
}

const { textColors, line } = tokens;
const option = { minHeight: 52, paddingVertical: 8 } as const;
const circle = { width: 20, height: 20, borderRadius: 10 } as const;
const styles = StyleSheet.create({
  ink: { color: textColors.primary },
  search: {
    minHeight: 44,
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 14,
    borderColor: line.hair2,
    fontSize: 15,
    textAlign: rtlInputAlign,
    color: textColors.primary,
  },
  first: option,
  next: { ...option, borderTopWidth: 1, borderTopColor: line.hair },
  ring: { ...circle, borderWidth: 1.5, borderColor: line.hair2 },
  chosen: { ...circle, borderWidth: 6, borderColor: textColors.blueInk },
  label: { flex: 1, color: textColors.primary },
  count: { color: textColors.secondary },
});
