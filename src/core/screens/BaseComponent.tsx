import { Component } from 'react';
import type { ApiError } from '../api/ApiError';
import { Logger } from '../Logger';
import { callHost } from '../prompts';
import type { PageStore } from '../store/pageStore';
import {
  type ActionHandler,
  type ExecutedAction,
  type RequestOf,
  recordKey,
  type Slice,
  type SliceState,
} from '../store/slice';
import { displayActionError, displayError, displayMessage } from './errors';

export interface ScreenProps<PageSlice extends Slice = Slice<SliceState>> {
  /** This page's own place in the store. */
  pageStore: PageStore<PageSlice>;
  localState: PageSlice['initialState'];
  userId?: string;
  /** The viewing level of a guest, from the school that the guest is browsing. */
  publicViewable?: number;
  navigation?: any;
  route?: { key?: string; name?: string; params?: any };
}

/** A view with a slice of its own and a handler for the end of each of its operations. */
export abstract class BaseComponent<
  PageSlice extends Slice = Slice<SliceState>,
  Props = object,
  ViewState = any,
> extends Component<ScreenProps<PageSlice> & Props, ViewState> {
  /**
   * What happens when an operation ends: `createHandlers(slice, { loadScreenView: { done, error } })`. A load that only renews what
   * is shown says that it `isBackground`: what belongs to the opening of the page isn't done again.
   */
  actionHandlers: Record<string, ActionHandler> = {};

  /** Called when an error appears in the slice itself. */
  componentHandleError?(error: ApiError): void;

  /**
   * Asks the server for what is in sight: the page, or its open tab. It runs when the page opens, and again when it is
   * seen after something has changed; what is shown, the visitor's place and filters included, stays meanwhile.
   */
  load?: () => void;

  /** Whether the current user may see the page; otherwise it doesn't load. */
  hasAccess?(): boolean;

  /** For this time after a load, in milliseconds, the page counts as up to date. */
  readonly staleTime?: number;

  /** The tab in sight: each is loaded by itself. */
  get openTab(): string {
    return this.props.pageStore.state.selectedTab ?? '';
  }

  private endRefresh?: () => void;
  /** What failed last, by its record's key (the operation, and what it was about), and its newest run by then. */
  private shownFailure?: { key: string; newestRun: number };

  readonly dispatch: PageStore<PageSlice>['dispatch'] = action => this.props.pageStore.dispatch(action);
  readonly displayError = displayError;
  readonly displayActionError = displayActionError;

  /** The `error` handler of most operations: shows the message with its code. */
  protected readonly showError = ({ error }: ExecutedAction): void => displayError(error);
  /** The `error` handler for errors whose code would tell the user nothing: shows the message alone. */
  protected readonly showMessage = ({ error }: ExecutedAction): void => displayMessage(error);

  componentDidMount(): void {
    this.props.pageStore.listener = this;
  }

  componentDidUpdate(before: Readonly<ScreenProps<PageSlice> & Props>): void {
    const { localState } = this.props;
    const error = errorOf(localState);
    if (error && error !== errorOf(before.localState)) this.componentHandleError?.(error);
  }

  componentWillUnmount(): void {
    this.props.pageStore.listener = { operationEnded: this.reportUnsaved };
  }

  /** Loads what is in sight, unless it is there and nothing has changed since: for whoever opens another tab. */
  protected readonly loadIfStale = (): void => this.props.pageStore.autoRefetch.loadIfStale();

  /** Loads as if the page had just opened: it is about something else now. */
  protected reload(): void {
    this.props.pageStore.autoRefetch.reset();
    this.props.pageStore.autoRefetch.loadIfVisible();
  }

  /** Call this if the page has refused a press by itself: the reason may no longer hold. */
  protected refetch(): void {
    this.props.pageStore.autoRefetch.handleRefusedPress();
  }

  /** A change that fails after its page has closed is told all the same, if the page would have told it. */
  protected readonly reportUnsaved = (record: ExecutedAction): void => {
    if (!record.isQuery && this.actionHandlers[record.type]?.error) displayMessage(record.error);
  };

  operationEnded(record: ExecutedAction, state: unknown): void {
    const handler = this.actionHandlers[record.type];
    const key = recordKey(record);
    if (this.shownFailure?.key === key && record.runNumber > this.shownFailure.newestRun) {
      // This was another try: what was said of the first one no longer holds.
      this.shownFailure = undefined;
      callHost('toast', toast => toast.hide());
    }
    if (record.error) {
      const newest = (state as Partial<SliceState>).executedActions?.[key] ?? record;
      this.shownFailure = { key, newestRun: newest.runNumber };
    }
    if (!record.error) handler?.done?.(record, state);
    // Whatever keeps a page from telling a failure in its own way, the failure is told.
    else if (!Logger.guard(() => handler?.error?.(record, state))) displayMessage(record.error);
    this.endRefresh?.();
    this.endRefresh = undefined;
  }

  /** Makes a load what a frame's pull starts; the frame hears of its end. */
  protected refreshBy(load: () => void): (end: () => void) => void {
    return end => {
      this.endRefresh = end;
      load();
    };
  }

  getExecutedAction(type: string): ExecutedAction | undefined {
    return (this.props.localState as Partial<SliceState>).executedActions?.[type];
  }

  /** How the newest run of an operation goes, by the operation's name: what a frame or a button shows. */
  progress<Name extends keyof PageSlice['types'] & string>(
    operation: Name,
    target?: string,
  ): ExecutedAction<any, RequestOf<PageSlice['operations'][Name]>> | undefined {
    const type = this.props.pageStore.slice.types[operation];
    return this.getExecutedAction(target ? `${type}@${target}` : `${type}`) as any;
  }

  /** Whether one of these operations is under way. */
  protected isRunning = (...operations: (keyof PageSlice['types'] & string)[]): boolean =>
    operations.some(operation => this.progress(operation)?.isExecuting);
}

const errorOf = (state: unknown) => (state as { error?: ApiError | null } | undefined)?.error;
