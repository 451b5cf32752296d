import { screen } from '@testing-library/react-native';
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

  await press('Leave Conversation');
  expect(lastCall('removemember').path).toBe('/v3/conversation/c1/removemember?memberId=m1');
  await lastCall('removemember').succeed();
  expect(reset).toHaveBeenCalledWith('APP_CONVERSATION_LIST');
});
