import { unexpectedReply } from '@/core/api/ApiError';
import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';

/** Makes a function that loads a message from `path`. A deleted message has no view model, so its load fails. */
export const messageEndpoint =
  <Vm>(path: string) =>
  (
    entityId: string,
    entityType: string,
    messageHistoryId: string,
    onSuccess: OnSuccess<{ viewModel: Vm }>,
    onFailure: OnFailure,
  ): void => {
    const succeed = (view: { viewModel: Vm }) => (view.viewModel ? onSuccess(view) : onFailure(unexpectedReply()));
    ApiService.post(path, { entityId, entityType, messageHistoryId }, succeed, onFailure);
  };
