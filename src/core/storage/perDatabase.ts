/**
 * Memory of what was read from the database. It goes with the database when the phone is wiped or changes hands, and
 * also after a transaction that was undone. Keep nothing of it, nor the state itself, in a variable that lasts longer.
 */
export function perDatabase<Value extends object>(databaseState: () => object, make: () => Value): () => Value {
  const values = new WeakMap<object, Value>();
  return () => {
    const state = databaseState();
    const value = values.get(state) ?? make();
    values.set(state, value);
    return value;
  };
}
