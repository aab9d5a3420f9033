/*
 * Reads the bootstrap answer into the typed shape from which the viewer and the served parts are
 * worked out. Values are checked one by one, and an answer without an employee is refused whole.
 */
import { bootEmployee } from '@/core/feature/bootEmployee';
import { isRecord, listOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import type { BilingualName } from '@/core/format/names';

/** What the field reports read of the bootstrap. */
export interface FieldBootstrap {
  readonly employee: {
    readonly employee_id: string | null;
    readonly role_code: string | null;
    readonly is_owner: boolean;
    readonly is_hr: boolean;
    readonly is_manager: boolean;
    /**
     * Kept as the server sent it, known word or not; `viewerOf` decides what an unknown one means.
     */
    readonly field_scope: string | null;
    readonly level: string | null;
    readonly brands: readonly { readonly id: string; readonly name: BilingualName | null }[];
  };
  readonly permissions: { readonly all_brands: boolean };
  readonly served_capabilities: readonly string[];
  readonly served_collections: readonly string[];
}

/**
 * A brand needs an id to be kept, but may lack a name, which is then null.
 */
function parseBrand(value: unknown) {
  const id = textOf(recordOf(value)['id']);
  return id ? { id, name: wordsOf(recordOf(value)['name']) } : null;
}

export function parseFieldBootstrap(body: unknown): FieldBootstrap | null {
  const { employee, permissions, served_capabilities, served_collections } = recordOf(body);
  // An empty employee `{}` still passes: its fields are filled in below, and the viewer made from
  // it falls back to the narrowest scope.
  if (!isRecord(employee)) return null;
  // `all_brands` takes a literal true, so a missing or odd value does not widen what the viewer
  // sees.
  return {
    employee: {
      ...bootEmployee(employee),
      field_scope: textOf(employee['field_scope']),
      brands: listOf(employee['brands'], parseBrand),
    },
    permissions: { all_brands: recordOf(permissions)['all_brands'] === true },
    served_capabilities: listOf(served_capabilities, textOf),
    served_collections: listOf(served_collections, textOf),
  };
}
