import { ApiError } from '../ApiError';

/** The records of one kind, in the order they were added. */
export class Table<T extends { id: string | number }> {
  private readonly records = new Map<string, T>();
  private lastNumber = 0;

  constructor(
    private readonly kind: string,
    /** The error code when a record doesn't exist. */
    private readonly missingCode = 1,
  ) {}

  get all(): T[] {
    return [...this.records.values()];
  }

  /** Finds the record for an ID that a caller sent. Throws if there is none. */
  get(id: string | number | undefined): T {
    const record = this.find(id);
    if (!record) throw new ApiError(this.missingCode, `This ${this.kind} does not exist.`);
    return record;
  }

  find(id: string | number | null | undefined): T | undefined {
    return this.records.get(String(id));
  }

  where(condition: (record: T) => boolean): T[] {
    return this.all.filter(condition);
  }

  add(record: T): T {
    this.records.set(String(record.id), record);
    return record;
  }

  remove(id: string | number): void {
    this.records.delete(String(id));
  }

  /** The ID for a new record, in tables whose IDs are numbers. The ID of a removed record is never used again. */
  nextNumber(): number {
    this.lastNumber = Math.max(this.lastNumber, ...this.all.map(record => Number(record.id) || 0)) + 1;
    return this.lastNumber;
  }
}
