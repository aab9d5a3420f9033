import { useT } from '@/core/lang/useT';

import { usePoHome } from '../data/session';
import { PoFrame } from '../kit/PoFrame';
import { useTodayRead } from '../reads/loadToday';
import { NewTaskButton } from '../tasks/NewTaskButton';
import { TodayCards } from './TodayCards';

export function PoTodayScreen() {
  const t = useT();
  const home = usePoHome();
  const read = useTodayRead(home);
  return (
    <PoFrame title={t('po.title')} read={read} tab="today" trailing={<NewTaskButton />}>
      {home && <TodayCards home={home} read={read} />}
    </PoFrame>
  );
}
