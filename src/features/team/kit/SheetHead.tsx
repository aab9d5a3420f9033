import { View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { SearchField } from '@/ui/form/SearchField';

import { layout } from './layout';
import { Line } from './Line';

interface Props {
  title: string;
  search?: { readonly value: string; readonly onChange: (text: string) => void };
}

export function SheetHead({ title, search }: Props) {
  const t = useT();
  return (
    <View style={layout.stack}>
      <Line text={title} variant="sheetTitle" ink="primary" accessibilityRole="header" />
      {search && <SearchField placeholder={t('team_rules.search')} {...search} />}
    </View>
  );
}
