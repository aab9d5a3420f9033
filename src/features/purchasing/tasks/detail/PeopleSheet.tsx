import { isolateText } from '@/core/format/bidi';

import { poApi } from '../../data/poApi';
import type { PoPerson } from '../../data/task';
import { usePoRead } from '../../data/usePoRead';
import { ListLine } from '../../kit/ListLine';
import { Avatar } from '../../kit/Mark';
import { NoData } from '../../kit/PoFrame';
import { PoSheet } from '../../kit/PoSheet';
import { Meta } from '../../kit/PoText';
import { usePoCtx } from '../../kit/usePoCtx';
import { personName, ROLES } from '../../model/names';

interface Props {
  visible: boolean;
  title: string;
  /** Ids that are not offered. */
  taken: readonly (string | null)[];
  onClose: () => void;
  onPick: (person: PoPerson) => void;
  /** With it the roles' queues are offered too. */
  onPickQueue?: (role: string) => void;
}

export function PeopleSheet({ taken, onPick, onPickQueue, ...sheet }: Props) {
  const { t, lang } = usePoCtx();
  const read = usePoRead(poApi.people, 'people', { enabled: sheet.visible });
  const people = read.data?.filter(({ id }) => !taken.includes(id));
  return (
    <PoSheet {...sheet}>
      {!people && sheet.visible && <NoData read={read} />}
      {people?.length === 0 && <Meta>{t('po.no_people')}</Meta>}
      {people?.map((person) => {
        const name = personName(person, lang);
        return (
          <ListLine
            key={person.id}
            leading={<Avatar name={name} size={32} />}
            title={isolateText(name)}
            onPress={() => onPick(person)}
          />
        );
      })}
      {onPickQueue && <Meta>{t('po.job_queues')}</Meta>}
      {onPickQueue &&
        ROLES.map((role) => <ListLine key={role} title={t(`po.role_${role}`)} onPress={() => onPickQueue(role)} />)}
    </PoSheet>
  );
}
