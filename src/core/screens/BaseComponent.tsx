import { Component } from 'react';
import type { ApiError } from '../api/ApiError';
import { askHost } from '../prompts';
import type { ExecutedAction, SliceState } from '../store/slice';
import type { Visit } from '../store/visit';
import { displayActionError, displayError, displayMessage } from './errors';

export interface ScreenProps<State = SliceState> {
  /** This page's own place in the store. */
  visit: Visit<State>;
  localState: State;
  userId?: string;
  navigation?: any;
  route?: { key?: string; name?: string; params?: any };
}

/** What a screen does when one of its operations ends; `state` is its slice by then. */
export interface ActionHandler {
  done?: ((record: ExecutedAction, state: any) => void) | null;
  error?: ((record: ExecutedAction, state: any) => void) | null;
}

/** A view with a slice of its own and a handler for the end of each of its operations. */
export abstract class BaseComponent<State = SliceState, Props = object, ViewState = any> extends Component<
  ScreenProps<State> & Props,
  ViewState
> {
  /** By the type that starts the operation: `[slice.types.loadScreenView]: { done, error }`. */
  actionHandlers: Record<string, ActionHandler> = {};

  /** Called when an error appears in the slice itself. */
  componentHandleError?(error: ApiError): void;

  /** Called when other pages have changed what this one shows: its slice counts that in `outdated`. */
  componentHandleOutdated?(): void;

  private endRefresh?: () => void;
  /** The operation whose failure was told last. */
  private toldFailure?: string;

  readonly dispatch: Visit<State>['dispatch'] = action => this.props.visit.dispatch(action);
  readonly displayError = displayError;
  readonly displayActionError = displayActionError;

  componentDidMount(): void {
    this.props.visit.listener = this;
  }

  componentDidUpdate(before: Readonly<ScreenProps<State> & Props>): void {
    const { localState } = this.props;
    const error = errorOf(localState);
    if (error && error !== errorOf(before.localState)) this.componentHandleError?.(error);
    if (changesIn(localState) > changesIn(before.localState)) this.componentHandleOutdated?.();
  }

  componentWillUnmount(): void {
    this.props.visit.listener = { operationEnded: this.tellUnsaved };
  }

  /** A change that fails after its page has closed is told all the same, if the page would have told it. */
  private tellUnsaved = (record: ExecutedAction): void => {
    if (!record.reads && this.actionHandlers[record.type]?.error) displayMessage(record.error);
  };

  operationEnded(record: ExecutedAction, state: unknown): void {
    const handler = this.actionHandlers[record.type];
    if (record.error) this.toldFailure = record.type;
    else if (this.toldFailure === record.type) {
      // Another try has worked: what was said of the first one no longer holds.
      this.toldFailure = undefined;
      askHost('toast', toast => toast.hide());
    }
    if (record.error) handler?.error?.(record, state);
    else handler?.done?.(record, state);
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
  progress(operation: string, about?: string): ExecutedAction | undefined {
    const type = this.props.visit.slice.types[operation];
    return this.getExecutedAction(about ? `${type}@${about}` : `${type}`);
  }

  isActionExecuting(type: string): boolean {
    return this.getExecutedAction(type)?.isExecuting ?? false;
  }

  isActionDone(type: string): boolean {
    return this.getExecutedAction(type)?.isDone ?? false;
  }
}

const changesIn = (state: unknown) => (state as { outdated?: number } | undefined)?.outdated ?? 0;
const errorOf = (state: unknown) => (state as { error?: ApiError | null } | undefined)?.error;
