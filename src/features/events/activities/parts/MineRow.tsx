import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { LinkButton } from '@/ui/button/LinkButton';
import { Chevron } from '@/ui/list/Chevron';
import { PressRow } from '@/ui/list/PressRow';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { joinA11y } from '@/ui/text/joinA11y';

import { Slice } from '../../kit/Slice';
import { Thumb } from '../../kit/Thumb';
import { Words } from '../../kit/Words';
import type { MineRowVM } from '../model/activityVM';

export function MineRow({ vm, onOpen }: { vm: MineRowVM; onOpen: (path: string) => void }) {
  const t = useT();
  const { title, meta, thumb, edit } = vm;
  return (
    <>
      {vm.heading && <SectionTitle title={vm.heading} />}
      <Slice first={vm.first} last={vm.last}>
        <View style={styles.line}>
          <PressRow
            accessibilityRole="link"
            accessibilityLabel={joinA11y(title, meta)}
            dim={0.8}
            onPress={() => onOpen(vm.target)}
            style={styles.row}
          >
            {thumb && <Thumb {...thumb} size={44} />}
            <Words title={title} lines={[meta]} />
            {!edit && <Chevron />}
          </PressRow>
          {edit && <LinkButton small label={t('common.edit')} onPress={() => onOpen(edit)} />}
        </View>
      </Slice>
    </>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 4, paddingHorizontal: 14 },
  row: { flex: 1, minHeight: 64, paddingVertical: 10 },
});
