import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';

import type { TimePicker } from './port';

export const timePicker: TimePicker = {
  pick: ({ hour, minute }) =>
    new Promise((resolve) => {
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
    }),
};
