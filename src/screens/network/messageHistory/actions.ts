import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { defineSlice, emptySlice, loading, operation, type SliceState } from '@/core/store/slice';

/** Messages that were sent, those that wait for their time, and drafts. */
export type MessageHistoryTab = 'history' | 'task' | 'draft';

export interface MessageHistoryRow {
  id: string;
  subject: string;
  sendDate: string;
}

export interface MessageTask {
  id: string;
  subject: string;
  status: number;
  statusText: string;
  progress?: number;
  scheduleDate: string;
}

export interface MessageHistoryListVm {
  messageHistoryList?: MessageHistoryRow[];
  /** On the server. */
  total: number;
  pageIndex: number;
}

interface MessageTaskListVm {
  messageTaskList?: MessageTask[];
}

export interface MessageHistoryState extends SliceState {
  networkId: string;
  viewModels: { history?: MessageHistoryListVm; draft?: MessageHistoryListVm; task?: MessageTaskListVm };
}

/** The tabs with pages. */
export type ListTab = 'history' | 'draft';

const PAGE_SIZE = 20;

const post = (path: string, body: Record<string, unknown>, onSuccess: OnSuccess<any>, onFailure: OnFailure) =>
  ApiService.post(`/v4/networks/${path}`, body, onSuccess, onFailure);

function loadScreenView(networkId: string, view: MessageHistoryTab, onSuccess: OnSuccess, onFailure: OnFailure) {
  const request = { entityId: networkId, entityType: networkId ? 'network' : 'member', view };
  ApiService.post('/v6/views/mobile/network/messagehistory', request, onSuccess, onFailure);
}

/** Pages are counted from 0. */
function loadMoreMessageHistory(
  networkId: string,
  tab: ListTab,
  pageIndex: number,
  onSuccess: OnSuccess<MessageHistoryListVm>,
  onFailure: OnFailure,
) {
  const request = { networkId, pageIndex, pageSize: PAGE_SIZE, containsDraft: tab === 'draft' };
  post('messagehistory/list', request, onSuccess, onFailure);
}

function deleteMessageHistory(
  networkId: string,
  _tab: ListTab,
  ids: string[],
  onSuccess: OnSuccess,
  onFailure: OnFailure,
) {
  const [messageHistoryId, ...others] = ids;
  if (!others.length) return post('messagehistory/delete', { messageHistoryId, networkId }, onSuccess, onFailure);
  const several = { messageHistoryIds: ids.join(), messageHistoryIdArray: ids, networkId };
  post('messagehistory/deletemultiple', several, onSuccess, onFailure);
}

const deleteMessageTask = (taskId: string, onSuccess: OnSuccess, onFailure: OnFailure) =>
  post('messagetask/delete', { taskId }, onSuccess, onFailure);

function rescheduleMessageTask(
  networkId: string,
  taskId: string,
  scheduledDate: string,
  onSuccess: OnSuccess,
  onFailure: OnFailure,
) {
  // So spelt by the server.
  post('messagetask/reschdule', { networkId, taskId, scheduledDate }, onSuccess, onFailure);
}

const changeView = (state: MessageHistoryState, change: MessageHistoryState['viewModels']): MessageHistoryState => ({
  ...state,
  viewModels: { ...state.viewModels, ...change },
});

const changeTasks = (state: MessageHistoryState, change: (tasks: MessageTask[]) => MessageTask[]) =>
  changeView(state, { task: { messageTaskList: change(state.viewModels.task?.messageTaskList ?? []) } });

export const messageHistory = defineSlice(
  'screens.network.messageHistory',
  { ...emptySlice(), networkId: '', viewModels: {} } as MessageHistoryState,
  {
    loadScreenView: loading(loadScreenView, {
      about: (_networkId, view) => view,
      done: (state: MessageHistoryState, { data: { viewModel, networkId }, start }) => ({
        ...changeView(state, { [start.about!]: viewModel }),
        networkId,
      }),
    }),
    loadMoreMessageHistory: loading(loadMoreMessageHistory, {
      about: (_networkId, tab) => tab,
      args: (_networkId, _tab, pageIndex) => ({ pageIndex }),
      done: (state: MessageHistoryState, { data, start }) => {
        const tab = start.about as ListTab;
        const earlier = start.pageIndex ? (state.viewModels[tab]?.messageHistoryList ?? []) : [];
        const messageHistoryList = [...earlier, ...(data.messageHistoryList ?? [])];
        return changeView(state, { [tab]: { ...data, messageHistoryList } });
      },
    }),
    deleteMessageHistory: operation(deleteMessageHistory, {
      args: (_networkId, tab, ids) => ({ tab, ids }),
      done: (state: MessageHistoryState, { start }) => {
        const vm = state.viewModels[start.tab as ListTab];
        const rows = vm?.messageHistoryList?.filter(({ id }) => !start.ids.includes(id)) ?? [];
        const total = (vm?.total ?? 0) - ((vm?.messageHistoryList?.length ?? 0) - rows.length);
        return changeView(state, { [start.tab]: { ...vm, messageHistoryList: rows, total } });
      },
    }),
    deleteMessageTask: operation(deleteMessageTask, {
      args: taskId => ({ taskId }),
      done: (state: MessageHistoryState, { start }) =>
        changeTasks(state, all => all.filter(one => one.id !== start.taskId)),
    }),
    rescheduleMessageTask: operation(rescheduleMessageTask, {
      args: (_networkId, taskId, scheduledDate) => ({ taskId, scheduledDate }),
      done: (state: MessageHistoryState, { start: { taskId, scheduledDate } }) =>
        changeTasks(state, all => all.map(one => (one.id === taskId ? { ...one, scheduleDate: scheduledDate } : one))),
    }),
  },
);
