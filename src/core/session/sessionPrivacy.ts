/** Whether what the signed-in employee sees is kept from others. */
export function createSessionPrivacy() {
  let on = false;
  return {
    isOn: (): boolean => on,
    sync(next: boolean): void {
      on = next;
    },
  };
}

export const sessionPrivacy = createSessionPrivacy();
