import { textOf } from '@/core/feature/parse';
import { pathOf } from '@/core/net/paths';

import { crmPost } from '../base/crmBff';
import { refusedForGood, registerFieldHandlers } from '../base/fieldQueue';
import { invalidate } from '../base/invalidate';
import { CLIENT_TASKS_KEY } from './clientTasks';

export const installClientFile = (): void =>
  registerFieldHandlers({
    async crm_task_done({ taskId }) {
      const id = textOf(taskId);
      if (!id) return refusedForGood('task_payload_invalid');
      await crmPost(pathOf('/field/tasks', id, 'done'), {});
      invalidate(CLIENT_TASKS_KEY, 'rep-tasks');
      return { ok: true };
    },
  });
