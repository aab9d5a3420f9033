import { toggled } from '@/core/feature/toggled';

import { useBrands, useManagers } from '../data/accounts';
import type { AccountForm } from '../model/accountForm';
import { Choice, Input } from './Say';

interface Props {
  form: AccountForm;
  change: (fields: Partial<AccountForm>) => void;
  /** By the key that the form is saved with. */
  roles: readonly (readonly [key: string, name: string])[];
  /** The account itself, which cannot be its own manager. */
  own?: string;
}

const LANGUAGES = [
  ['ar', 'Arabic'],
  ['en', 'English'],
] as const;

/** What both forms ask for. */
export function AccountFields({ form, change, roles, own }: Props) {
  const brands = useBrands().data ?? [];
  const managers = useManagers().data ?? [];
  const bind = (field: 'full_name' | 'phone' | 'email' | 'province') => ({
    value: form[field],
    onChange: (text: string) => change({ [field]: text }),
  });
  return (
    <>
      <Input label="Full name" {...bind('full_name')} />
      <Input label="Phone" keyboardType="phone-pad" {...bind('phone')} />
      <Input label="Email" keyboardType="email-address" autoCapitalize="none" {...bind('email')} />
      <Input label="Province" {...bind('province')} />
      <Choice
        label="Language"
        choices={LANGUAGES}
        isOn={(language) => language === form.language}
        onPress={(language) => change({ language })}
      />
      <Choice label="Role" choices={roles} isOn={(role) => role === form.role} onPress={(role) => change({ role })} />
      <Choice
        label="Brands"
        choices={brands.map(({ id, name }) => [id, name] as const)}
        isOn={(brand) => form.brands.includes(brand)}
        onPress={(brand) => change({ brands: toggled(form.brands, brand) })}
      />
      <Choice<string | null>
        label="Manager"
        choices={[
          [null, 'None'],
          ...managers.filter(({ id }) => id !== own).map(({ id, full_name: name }) => [id, name] as const),
        ]}
        isOn={(manager) => manager === form.manager_id}
        onPress={(manager) => change({ manager_id: manager })}
      />
    </>
  );
}
