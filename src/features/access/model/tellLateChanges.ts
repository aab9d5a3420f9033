import { ask } from '@/core/feature/ask';
import { translate } from '@/core/lang/i18n';
import { lockState, useLockStore } from '@/core/lock/lockStore';
import { onLateChange } from '@/core/session/password/resumePendingChange';

/** Which password counts, once that is known and somebody is there to read it. */
export function tellLateChanges(): void {
  onLateChange(() => {
    function tell(): void {
      if (lockState().appLocked) return;
      stop();
      void ask({
        title: translate('login.late_password_title'),
        body: translate('login.late_password_body'),
        buttons: [{ key: 'ok', label: translate('workDay.ok') }],
      });
    }
    const stop = useLockStore.subscribe(tell);
    tell();
  });
}
