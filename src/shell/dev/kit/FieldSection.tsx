/*
 * Lays out text fields in groups: plain, secure, figure, and those with a mistake or a note below.
 * The section keeps no text itself; it hands TypedField a label and, for some, a starting value,
 * and passes no change handler. What is typed therefore never comes back here, and no field
 * affects another.
 */
import { View } from 'react-native';

import { NoteLine } from '@/ui/status/NoteLine';

import { Sample } from './Sample';
import { TypedField } from './TypedField';
import { useSay } from './useSay';

/** Every state of the text field. Each one can be typed into. */
export function FieldSection() {
  const say = useSay();
  // One label for the three password fields, so the empty, filled and wrong ones differ only in
  // their state.
  const password = say('كلمة المرور', 'Password');
  // Runs to two sentences on purpose of layout: below a field that holds only "4471", the message
  // has to wrap without disturbing its neighbours.
  const longError = say(
    'رقم السجل مستخدم في طلب آخر بانتظار الموافقة. راجع الرقم أو افتح الطلب السابق',
    'This register number is used in another request that waits for approval. Check it, or open that request',
  );
  // A mistake comes in two forms in the last group. invalid marks a field without any message,
  // while error brings the text to show, and the fields with an error do not set invalid as well.
  return (
    <View style={{ gap: 26 }}>
      <Sample name="Field">
        <TypedField label={say('الاسم', 'Name')} placeholder={say('سارة محمد', 'Sara Mohammed')} />
        <TypedField label={say('مكان العمل', 'Place of work')} value={say('مكتب بغداد', 'Baghdad office')} />
        <TypedField
          label={say('ملاحظة للمدير', 'Note to the manager')}
          value={say('سفر عائلي إلى البصرة، وأعود يوم الأحد', 'A family trip to Basra; I am back on Sunday')}
          multiline
          numberOfLines={3}
        />
      </Sample>
      <Sample name="secure">
        <TypedField secure label={password} placeholder={say('6 أحرف أو أرقام على الأقل', 'At least 6 characters')} />
        <TypedField secure label={password} value="Baghdad7" />
      </Sample>
      <Sample name="figure">
        <TypedField figure label={say('رقم الهاتف', 'Phone number')} value="0770 123 4567" keyboardType="phone-pad" />
        <TypedField figure label={say('رقم السجل', 'Register number')} placeholder={say('4 أرقام', '4 digits')} />
      </Sample>
      <Sample name="invalid, error, NoteLine">
        <TypedField invalid label={say('الاسم', 'Name')} />
        <TypedField
          secure
          label={password}
          value="1234"
          error={say('كلمة المرور غير صحيحة', 'The password is wrong')}
        />
        <TypedField figure label={say('رقم السجل', 'Register number')} value="4471" error={longError} />
        <NoteLine text={say('الرقم مكتوب أعلى الكتاب', 'The number stands at the top of the letter')} />
        <NoteLine center text={say('تحتاج مساعدة؟ راجع الموارد البشرية', 'Need help? Ask HR')} />
      </Sample>
    </View>
  );
}
