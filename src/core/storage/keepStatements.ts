import type { Database, Statement } from '@/platform/db/port';

const MOST = 120;
/** Longer ones are lists of values, no two alike. */
const LONGEST = 2000;

/**
 * `run`, `all` and `first` keep their prepared statement until the database closes: preparing a small insert takes
 * longer than running it. `onUndone` hears of every transaction that was rolled back.
 */
export function keepStatements(db: Database, onUndone: () => void = () => undefined): Database {
  const kept = new Map<string, Statement>();

  function statementOf(sql: string): Statement {
    const known = kept.get(sql);
    if (known) return known;
    if (kept.size === MOST) {
      const [oldest] = kept.keys();
      kept.get(oldest!)?.finalize();
      kept.delete(oldest!);
    }
    const statement = db.prepare(sql);
    kept.set(sql, statement);
    return statement;
  }
  const once = (sql: string) => sql.length > LONGEST;

  return {
    ...db,
    run: (sql, params) => (once(sql) ? db.run(sql, params) : statementOf(sql).run(params)),
    all: (sql, params) => (once(sql) ? db.all(sql, params) : statementOf(sql).all(params)),
    first: (sql, params) => (once(sql) ? db.first(sql, params) : statementOf(sql).first(params)),
    transaction(work) {
      try {
        return db.transaction(work);
      } catch (error) {
        onUndone();
        throw error;
      }
    },
  };
}
