import { useFirst } from '@/core/feature/useFirst';

import { blocked } from '../../kit/blocked';
import { FormPage } from '../../kit/FormPage';
import { ReadNotice } from '../../kit/ReadNotice';
import { useActivitiesBase } from '../../kit/useBase';
import { ACTIVITIES_PATH } from '../../links';
import { ActivityForm } from './ActivityForm';
import { useActivity } from './useActivity';

export function EditActivityScreen({ id }: { id: string }) {
  const base = useActivitiesBase();
  const read = useActivity(base, id);
  // not from a stored answer while a new one is on its way
  const report = useFirst(() => (read.refreshing ? null : read.data));
  const instead = blocked(base.served?.post, [read], ACTIVITIES_PATH);
  if (instead) return instead;
  if (report) return <ActivityForm base={base} report={report} />;
  return (
    <FormPage base={base} title={base.ctx.t('events.edit_activity')}>
      <ReadNotice ctx={base.ctx} read={read.data ? { ...read, status: 'loading' } : read} />
    </FormPage>
  );
}
