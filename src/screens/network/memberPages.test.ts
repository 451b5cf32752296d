import { type MemberPagesState, memberPages } from './memberPages';

test('whoever slips onto the next page of members is listed once, and the list comes to its end', () => {
  const { done } = memberPages<MemberPagesState>('/members');
  const pages = [['Ada', 'Bob'], ['Bob', 'Cem'], []];
  const { members } = pages.reduce((state, ids, index) => {
    const data = { memberList: ids.map(id => ({ id })), pageIndex: index + 1, total: 4 };
    return done!(state, { data, start: { pageIndex: index + 1 } } as any);
  }, {} as MemberPagesState);
  expect(members).toMatchObject({ memberList: [{ id: 'Ada' }, { id: 'Bob' }, { id: 'Cem' }], total: 3 });
});
