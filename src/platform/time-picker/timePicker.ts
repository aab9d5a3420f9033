import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';

import { frames } from '../frames/frames';
import type { TimePicker } from './port';

/** The clock is a window, and the latest one lies on top: a sheet that opens at the same moment has to be there first. */
const allIsDrawn = () => new Promise<void>((resolve) => frames.next(() => frames.next(resolve)));

export const timePicker: TimePicker = {
  async pick({ hour, minute }) {
    await allIsDrawn();
    return new Promise((resolve) => {
      const value = new Date();
      value.setHours(hour, minute, 0, 0);
      DateTimePickerAndroid.open({
        value,
        mode: 'time',
        is24Hour: true,
        onValueChange: (_event, time) => resolve({ hour: time.getHours(), minute: time.getMinutes() }),
        onDismiss: () => resolve(null),
        onError: () => resolve(null),
      });
    });
  },
};
