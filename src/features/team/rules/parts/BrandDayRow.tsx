import { View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { joinA11y } from '@/ui/text/joinA11y';

import { GhostChange } from '../../kit/GhostChange';
import { layout } from '../../kit/layout';
import { Line } from '../../kit/Line';
import type { BrandItemVM } from '../model/brandDaysVM';

interface Props {
  item: BrandItemVM;
  canSend: boolean;
  onEdit: () => void;
  onCancel: () => void;
}

export function BrandDayRow({ item, canSend, onEdit, onCancel }: Props) {
  const t = useT();
  const [edit, cancel] = [t('team_rules.brand_edit'), t('team_rules.brand_cancel')];
  return (
    <View style={[layout.apart, { gap: 2 }]}>
      <Line text={item.title} variant="body" weight="semibold" ink="primary" />
      <Line text={item.meta} />
      <Line text={item.setBy} variant="caption" ink="tertiary" />
      <Line text={item.leftOut} variant="caption" ink="warning" />
      <Line text={item.started} variant="caption" ink="tertiary" />
      {item.editable && (
        <View style={[layout.wrap, { columnGap: 24 }]}>
          <GhostChange label={edit} a11y={joinA11y(edit, item.title)} onPress={onEdit} />
          <GhostChange
            danger
            label={cancel}
            a11y={joinA11y(cancel, item.title)}
            disabled={!canSend}
            onPress={onCancel}
          />
        </View>
      )}
    </View>
  );
}
