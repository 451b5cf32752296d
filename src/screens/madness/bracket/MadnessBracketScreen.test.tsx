import { screen } from '@testing-library/react-native';
import { answer, last, openPage, press } from '@/testing/page';
import { MadnessBracketScreen } from './MadnessBracketScreen';

jest.mock('react-native-webview', () => ({ WebView: () => null }));

test('a deleted bracket can not be deleted once more while its page is about to close', async () => {
  await openPage(MadnessBracketScreen, { networkId: 's', networkMadnessId: 'b', memberId: 'm1' });
  const games = { playoffsType: 0, numOfLevels: 1, winnerRoundGameList: [], knockoutTeamIdList: [] };
  const bracket = { ...games, isViewOthers: false, memberBracketName: 'Mine', showedMemberId: 'm1' };
  await last('madnessbarcket').succeed({ madnessBracketVm: bracket });
  await press('Update Bracket Name');
  await press('Delete');
  await answer('OK');
  await last('deletemembermadnessbracket').succeed();
  expect(screen.getByRole('button', { name: 'Delete' })).toBeDisabled();
});
