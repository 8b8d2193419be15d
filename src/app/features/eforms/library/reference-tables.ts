import { Logger } from '@core/logging/logger';
import { type Row, isRecord } from './script-values';

/**
 * The tables of one form definition, for the library's own use: nothing is copied here, so whatever goes on to a script
 * must be. Scripts cannot see an object of this class.
 */
export class ReferenceTables {
  private readonly indexes = new Map<string, Map<unknown, Row[]>>();
  private readonly missingTables = new Set<string>();

  constructor(private readonly model: unknown) {}

  /** An empty list when the table is missing or no list, which is logged once. */
  rows(table: string): Row[] {
    const rows = this.at('tables', table);
    if (!Array.isArray(rows) && !this.missingTables.has(table)) {
      this.missingTables.add(table);
      Logger.error(`E-forms script - model.tables.${table}`, 'The definition lacks this table.');
    }
    return asList(rows);
  }

  codes(name: string): Row[] {
    return asList(this.at('tables', 'codes', name));
  }

  prefilled(key: string): unknown {
    return this.at('ef', key);
  }

  prefilledRows(key: string): Row[] {
    return asList(this.prefilled(key));
  }

  /** The first row whose member is strictly equal to the value. */
  find(table: string, member: string, value: unknown): Row | undefined {
    return this.where(table, member, value)[0];
  }

  /** The rows whose member is strictly equal to the value; all rows for a falsy value. */
  rowsFor(table: string, member: string, value: unknown): Row[] {
    return value ? this.where(table, member, value) : this.rows(table);
  }

  private where(table: string, member: string, value: unknown): Row[] {
    const name = `${table}.${member}`;
    const index = this.indexes.get(name) ?? indexBy(this.rows(table), member);
    this.indexes.set(name, index);
    return index.get(value) ?? [];
  }

  private at(...path: string[]): unknown {
    return path.reduce((node, key) => (isRecord(node) && Object.hasOwn(node, key) ? node[key] : undefined), this.model);
  }
}

function asList(value: unknown): Row[] {
  return Array.isArray(value) ? value : [];
}

function indexBy(rows: Row[], member: string): Map<unknown, Row[]> {
  const index = new Map<unknown, Row[]>();
  for (const row of rows.filter(isRecord)) {
    const group = index.get(row[member]) ?? [];
    group.push(row);
    index.set(row[member], group);
  }
  return index;
}
