import { newMemberOf, newMemberRequest } from './newMember';
import { NO_CRITERIA } from './records';

test('sends "None" for the status and the year when the user has cleared them', () => {
  const vm = { sidAlias: 'Card' };
  const member = { ...newMemberOf(NO_CRITERIA, vm), birthYear: 2001, status: null, gradYear: null };
  expect(newMemberRequest(member, vm)).toMatchObject({ status: 'None', grad: 'None' });
});
