import type { ReactNode } from 'react';
import { View } from 'react-native';

import { Err, Hint } from './captions';
import { LabelledInput } from './LabelledInput';
import { look } from './look';
import { Waiting } from './Notice';

interface Props {
  label: string;
  text: string;
  onText: (text: string) => void;
  query: { readonly isLoading: boolean; readonly isError: boolean; readonly isPlaceholderData?: boolean };
  failed: string;
  /** Said when there are no rows; null while nothing was asked. */
  none: string | null;
  rows: readonly ReactNode[];
}

/** A search inside a sheet or a card, with a few rows under it. */
export function SearchList({ label, text, onText, query, failed, none, rows }: Props) {
  const { isLoading, isError, isPlaceholderData = false } = query;
  return (
    <View style={look.stack}>
      <LabelledInput inside label={label} value={text} onChangeText={onText} maxLength={60} />
      {isLoading && <Waiting />}
      <Err text={isError && failed} />
      <Hint text={!isLoading && !isError && !isPlaceholderData && rows.length === 0 && none} />
      {rows.length > 0 && <View style={[look.stack, isPlaceholderData && look.dimmed]}>{rows}</View>}
    </View>
  );
}
