const ONLINE = { icon: 'alert', title: 'today.not_loaded', body: 'today.try_again_shortly' } as const;
const OFFLINE = {
  icon: 'wifioff',
  title: 'today.couldnt_reach_tarvo',
  body: 'today.check_your_connection_and_try_again',
} as const;

/** For what did not come. With a connection the fault is not the employee's to look for. */
export const lostWords = (isOnline: boolean) => (isOnline ? ONLINE : OFFLINE);
