import type { Dispatch, Store, UnknownAction } from 'redux';
import { Logger } from '../Logger';
import { announceChanges, type ShowingPage } from './changes';
import { type AppThunk, type EndAction, type ExecutedAction, endRecord, type Slice } from './slice';

/** What a mounted screen hears of the operations it started: each end once, in order, whatever is drawn by then. */
export interface VisitListener extends ShowingPage {
  operationEnded(record: ExecutedAction, state: any): void;
}
interface VisitAction extends UnknownAction {
  visit?: Visit;
}
export type Screens = Record<string, any>;

const CLOSED = 'screens.visitClosed';
const openVisits: Visit[] = []; // oldest first

/** One mounted page with a slice of its own, however many copies of the page are open. */
export class Visit<PageSlice extends Slice = Slice> {
  /** Where the slice stands under `screens`: the first copy uses the reducer key itself. Given on first use. */
  id?: string;
  listener?: VisitListener;
  private closed = false;

  constructor(
    readonly slice: PageSlice,
    private readonly store: Store,
  ) {}

  get state(): PageSlice['initialState'] {
    return stateOf(this, this.store.getState().screens);
  }

  /** What another open copy of the page holds: the copy that takes its place may go on from there. */
  get otherCopy(): PageSlice['initialState'] | undefined {
    const other = openVisits.filter(visit => visit !== this && visit.slice.key === this.slice.key).at(-1);
    return other && stateOf(other, this.store.getState().screens);
  }

  /** What a page dispatches reaches its own slice alone; other pages and the session hear it as usual. */
  readonly dispatch = ((action: VisitAction | AppThunk) => {
    if (typeof action === 'function') return action(this.dispatch, this.store.getState, undefined);
    this.open();
    this.store.dispatch({ ...action, visit: this });
    if (action.start) this.tellEnd(action as unknown as EndAction);
    return action;
  }) as Dispatch<any>;

  /** What a page makes of the end changes nothing about how the operation ended. */
  private tellEnd(end: EndAction): void {
    Logger.guard(() => {
      if (!end.error && end.start.changes) announceChanges(end.start.changes, this.listener);
      this.listener?.operationEnded(endRecord(end), this.state);
    });
  }

  /** Marks the page as mounted; the returned function ends the visit and drops its slice. */
  mount(): () => void {
    this.closed = false;
    return () => {
      this.closed = true;
      const at = openVisits.indexOf(this);
      if (at < 0) return;
      openVisits.splice(at, 1);
      this.store.dispatch({ type: CLOSED, visit: this });
      this.id = undefined;
    };
  }

  private open(): void {
    if (this.closed || this.id) return;
    let copy = 1;
    while (openVisits.some(visit => visit.id === idOf(this.slice.key, copy))) copy++;
    this.id = idOf(this.slice.key, copy);
    openVisits.push(this);
  }
}

const idOf = (key: string, copy: number) => (copy === 1 ? key : `${key}#${copy}`);

export const stateOf = <PageSlice extends Slice>(
  { id, slice }: Visit<PageSlice>,
  screens: Screens,
): PageSlice['initialState'] => (id && screens[id]) || slice.initialState;

/** The slices of the open pages. Signing out drops them all. */
export function screens(state: Screens = {}, action: VisitAction): Screens {
  if (action.type === 'session.logoutSuccess') return {};
  if (action.type === CLOSED) {
    const { [action.visit!.id!]: _gone, ...rest } = state;
    return rest;
  }
  let next = state;
  for (const { id, slice } of receivers(action)) {
    const after = reduced(slice, state[id!], action);
    if (after !== state[id!]) next = { ...next, [id!]: after };
  }
  return next;
}

/** A page that can't take another one's news stays as it is. */
function reduced(slice: Slice, state: unknown, action: VisitAction): unknown {
  try {
    return slice.reducer(state, action);
  } catch (fault) {
    if (action.visit?.slice === slice) throw fault;
    Logger.throw(fault);
    return state;
  }
}

/** Among copies of one page, an action reaches the copy that sent it; pages of other kinds, and news, reach them all. */
const receivers = ({ visit: sender, news }: VisitAction): Visit[] =>
  openVisits.filter(visit => news || visit === sender || visit.slice.key !== sender?.slice.key);
