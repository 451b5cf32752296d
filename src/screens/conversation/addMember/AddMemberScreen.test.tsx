import { act, fireEvent, screen } from '@testing-library/react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { answerAlert, lastCall, openPage, press } from '@/testing/page';
import { AddMemberScreen } from './AddMemberScreen';

test('removes only the chosen member, and closes the conversation only for a member who leaves', async () => {
  const reset = jest.spyOn(NavigationService, 'resetToMainTab').mockImplementation(() => {});
  const participantsList = ['Ada', 'Ben', 'Cleo'].map((memberName, at) => ({ memberId: `m${at + 5}`, memberName }));
  const conversation = { conversationId: 'c1', creatorId: 'm1', isConversationMember: true, participantsList };
  await openPage(AddMemberScreen, conversation);
  await press('Delete Ben');
  expect(lastCall('removemember')).toBeUndefined();
  await answerAlert('OK');
  expect(lastCall('removemember').path).toBe('/v3/conversation/c1/removemember?memberId=m6');
  await lastCall('removemember').succeed();
  expect(screen.getAllByText(/^(Ada|Ben|Cleo)$/).map(({ props }) => props.children)).toEqual(['Ada', 'Cleo']);
  expect(reset).not.toHaveBeenCalled();
  const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
  await press('Search Member');
  const search = { conversationId: 'c1', navigationActionBack: true };
  expect(navigate).toHaveBeenLastCalledWith('APP_DISCOVER_SEARCH_MEMBER', search);

  await press('Leave Conversation');
  expect(lastCall('removemember').path).toBe('/v3/conversation/c1/removemember?memberId=m1');
  await lastCall('removemember').succeed();
  expect(reset).toHaveBeenCalledWith('APP_CONVERSATION_LIST');
});

test('shows the new subject when the server has saved it', async () => {
  await openPage(AddMemberScreen, { conversationId: 'c1', isConversationMember: true, subject: 'Tennis' });
  await act(async () => fireEvent.press(screen.getByText('Tennis')));
  await act(async () => fireEvent.changeText(screen.getByDisplayValue('Tennis'), 'Tennis & Golf'));
  await press('OK');
  expect(lastCall('updatesubject').path).toBe('/v3/conversation/c1/updatesubject?newSubject=Tennis%20%26%20Golf');
  await lastCall('updatesubject').succeed();
  screen.getByText('Tennis & Golf');
});
