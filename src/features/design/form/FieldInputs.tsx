import { isKeyOf, lookUp } from '@/core/feature/lookUp';
import { tx, type ViewContext } from '@/core/format/viewContext';
import { Chips } from '@/ui/form/Chips';
import { FormField } from '@/ui/form/FormField';
import { TextLine } from '@/ui/form/TextLine';

import { Caption } from '../desk/Caption';
import type { FieldSpec } from '../desk/catalog';
import {
  type FormValues,
  inputFields,
  isNumeric,
  isRequired,
  numericInput,
  orientationOf,
  typedText,
} from './fieldRules';
import { type FieldErrors, fieldLabel, optionLabel, unitLabel } from './fieldTexts';

const DIMENSION_HINTS = {
  width_cm: 'design.dim_hint_width',
  height_cm: 'design.dim_hint_height',
  depth_cm: 'design.dim_hint_depth',
} as const;
const KEYBOARDS = { integer: 'number-pad', number: 'decimal-pad' } as const;

interface Props {
  readonly ctx: ViewContext;
  readonly specs: readonly FieldSpec[];
  readonly values: FormValues;
  readonly errors: FieldErrors;
  readonly onChange: (values: FormValues) => void;
}

/** The questions of one type of design. */
export function FieldInputs({ ctx, specs, values, errors, onChange }: Props) {
  const inputs = inputFields(specs);
  const lastSize = inputs.findLast(({ key }) => isKeyOf(DIMENSION_HINTS, key));
  const orientation = orientationOf(values);
  return inputs.map((spec) => {
    const { key, unit } = spec;
    const label = fieldLabel(spec, ctx.lang) + (unit ? ` (${unitLabel(ctx, unit)})` : '');
    const [value, error] = [typedText(values[key]), lookUp(errors, key)];
    const set = (next: string) => onChange({ ...values, [key]: isNumeric(spec) ? numericInput(next) : next });
    return (
      <FormField
        key={key}
        label={label}
        optional={isRequired(spec, values) ? null : ctx.t('design.optional')}
        error={error}
      >
        {spec.type === 'enum' ? (
          <Chips
            a11yLabel={label}
            invalid={Boolean(error)}
            onSelect={set}
            chips={spec.options.map((code) => ({
              value: code,
              label: optionLabel(ctx, code),
              selected: code === value,
            }))}
          />
        ) : (
          <TextLine
            label={label}
            value={value}
            onChange={set}
            invalid={Boolean(error)}
            maxLength={isNumeric(spec) ? 12 : 400}
            keyboardType={lookUp(KEYBOARDS, spec.type)}
          />
        )}
        <Caption text={tx(ctx, lookUp(DIMENSION_HINTS, key))} />
        {spec === lastSize && orientation && (
          <Caption
            ink="blueInk"
            text={`${ctx.t('design.orientation_label')}: ${ctx.t(`design.orient_${orientation}`)}`}
          />
        )}
      </FormField>
    );
  });
}
