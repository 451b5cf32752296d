import { type MemberPagesState, memberPages } from './memberPages';

test('lists a member once when two pages contain them, and ends the list at an empty page', () => {
  const { done } = memberPages<MemberPagesState>('/members');
  const pages = [['Ada', 'Bob'], ['Bob', 'Cem'], []];
  const { members } = pages.reduce((state, ids, index) => {
    const data = { memberList: ids.map(id => ({ id })), pageIndex: index + 1, total: 4 };
    return done!(state, { data, start: { pageIndex: index + 1 } } as any);
  }, {} as MemberPagesState);
  expect(members).toMatchObject({ memberList: [{ id: 'Ada' }, { id: 'Bob' }, { id: 'Cem' }], total: 3 });
});
