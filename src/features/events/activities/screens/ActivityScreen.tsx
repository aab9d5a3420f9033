import { View } from 'react-native';

import { GhostButton } from '@/ui/button/GhostButton';
import { photoTiles } from '@/ui/pick/PhotoTile';
import { Text } from '@/ui/text/Text';

import { blocked } from '../../kit/blocked';
import { Panel } from '../../kit/Panel';
import { ReadPage } from '../../kit/ReadPage';
import { Thumb } from '../../kit/Thumb';
import { useActivitiesBase } from '../../kit/useBase';
import { Words } from '../../kit/Words';
import { ACTIVITIES_PATH } from '../../links';
import { anyActivities } from '../../rights';
import { activityCardVM } from '../model/activityVM';
import { useActivity } from './useActivity';

export function ActivityScreen({ id }: { id: string }) {
  const base = useActivitiesBase();
  const { ctx, nav, served, boot } = base;
  const read = useActivity(base, id);
  const vm = read.data && activityCardVM(ctx, read.data, boot?.employeeId);
  const edit = vm?.edit;
  return (
    blocked(served ? anyActivities(served) : undefined, [read], ACTIVITIES_PATH) || (
      <ReadPage base={base} title={ctx.t('reviewFix.activity')} read={read}>
        {vm && (
          <Panel>
            <Words title={vm.title} lines={[vm.meta]} />
            {vm.notes && <Text variant="para">{vm.notes}</Text>}
            {vm.photos.length > 0 && (
              <View style={photoTiles}>
                {vm.photos.map((photo, at) => (
                  <Thumb key={photo.fileId} {...photo} at={at} size={96} />
                ))}
              </View>
            )}
            {edit && <GhostButton icon="pencil" label={ctx.t('common.edit')} onPress={() => nav.open(edit)} />}
          </Panel>
        )}
      </ReadPage>
    )
  );
}
