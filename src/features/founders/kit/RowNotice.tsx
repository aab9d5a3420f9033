import { View } from 'react-native';

import { ErrorLine } from '@/ui/form/ErrorLine';

interface Props {
  /** Why the last change of a row did not go through, and of which. */
  of: { readonly notice: string | null; readonly about: string | null };
  rows: readonly { readonly id: string }[];
}

/** A row that is gone from the list has changed after all: only the answer was lost. */
export const RowNotice = ({ of: { notice, about }, rows }: Props) =>
  notice && rows.some(({ id }) => id === about) ? (
    <View style={{ marginBottom: 8 }}>
      <ErrorLine text={notice} />
    </View>
  ) : null;
