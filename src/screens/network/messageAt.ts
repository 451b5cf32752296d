import { unexpectedReply } from '@/core/api/ApiError';
import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';

/** The call that loads a message from an endpoint of its page; one that was deleted since has no view. */
export const messageAt =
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
