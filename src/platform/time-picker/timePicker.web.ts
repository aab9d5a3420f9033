import type { TimePicker } from './port';

const two = (n: number) => String(n).padStart(2, '0');

/** Stands for a window of the system, so it has words of its own. */
const formHtml = (done: string, cancel: string) => `<form method="dialog" style="display:grid;gap:16px">
  <input type="time" required dir="ltr" aria-label="hh:mm" style="font:inherit;font-size:32px;text-align:center">
  <div style="display:flex;justify-content:space-between;gap:24px;color:#17566E;font-weight:600">
    <button value="done" style="padding:12px">${done}</button>
    <button value="" formnovalidate style="padding:12px">${cancel}</button>
  </div>
</form>`;

export const timePicker: TimePicker = {
  pick: ({ hour, minute }) =>
    new Promise((resolve) => {
      const dialog = document.createElement('dialog');
      dialog.style.cssText = 'margin:auto;padding:24px 24px 12px;border:0;border-radius:24px;font-family:sans-serif';
      dialog.innerHTML = document.dir === 'rtl' ? formHtml('تم', 'إلغاء') : formHtml('OK', 'Cancel');
      const input = dialog.querySelector('input') as HTMLInputElement;
      input.value = `${two(hour)}:${two(minute)}`;
      // Escape is for this window, not for a sheet below it
      dialog.onkeydown = dialog.onkeyup = (event) => event.stopPropagation();
      dialog.onclose = () => {
        dialog.remove();
        const picked = { hour: Number(input.value.slice(0, 2)), minute: Number(input.value.slice(3, 5)) };
        resolve(dialog.returnValue === 'done' ? picked : null);
      };
      document.body.append(dialog);
      dialog.showModal();
    }),
};
