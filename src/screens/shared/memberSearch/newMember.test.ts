import { newMemberOf, newMemberRequest } from './newMember';
import { NO_CRITERIA } from './records';

test('a status or a year that was taken back goes out as the server names none', () => {
  const vm = { sidAlias: 'Card' };
  const member = { ...newMemberOf(NO_CRITERIA, vm), birthYear: 2001, status: null, gradYear: null };
  expect(newMemberRequest(member, vm)).toMatchObject({ status: 'None', grad: 'None' });
});
