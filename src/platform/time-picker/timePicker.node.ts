import type { TimeOfDay, TimePicker } from './port';

interface MemoryTimePicker extends TimePicker {
  /** What the user picks next; null dismisses. */
  choice: TimeOfDay | null;
  /** Where the clock stood each time that it opened. */
  readonly opened: TimeOfDay[];
}

export const timePicker: MemoryTimePicker = {
  choice: null,
  opened: [],
  async pick(from) {
    timePicker.opened.push(from);
    return timePicker.choice;
  },
};
