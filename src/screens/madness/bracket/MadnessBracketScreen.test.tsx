import { fireEvent, screen } from '@testing-library/react-native';
import { answerAlert, lastCall, openPage, press } from '@/testing/page';
import { MadnessBracketScreen } from './MadnessBracketScreen';

jest.mock('react-native-webview', () => ({ WebView: () => null }));

test('disables the Delete button after the bracket was deleted, until the page closes', async () => {
  await openPage(MadnessBracketScreen, { networkId: 's', networkMadnessId: 'b', memberId: 'm1' });
  const games = { playoffsType: 0, numOfLevels: 1, winnerRoundGameList: [], knockoutTeamIdList: [] };
  const bracket = { ...games, isViewOthers: false, memberBracketName: 'Mine', showedMemberId: 'm1' };
  await lastCall('madnessbarcket').succeed({ madnessBracketVm: bracket });
  await press('Update Bracket Name');
  await press('Delete');
  await answerAlert('OK');
  await lastCall('deletemembermadnessbracket').succeed();
  expect(screen.getByRole('button', { name: 'Delete' })).toBeDisabled();
});

test('saves the score of the final for the team that plays there after a reload', async () => {
  await openPage(MadnessBracketScreen, { networkId: 's', networkMadnessId: 'b', memberId: 'm1' });
  const bracketWith = (team: string) => {
    const teams = { memberPredictTeam1Id: team, memberPredictTeam1Name: team, memberPredictTeam2Id: 'bees' };
    const score = { memberPredictTeam1Result: 3, memberPredictTeam2Result: 1, memberPredictWinnerId: 'owls' };
    const final = { id: 3, gameLevel: 2, isLastMatchup: true, ...teams, ...score };
    const rounds = { playoffsType: 0, numOfLevels: 1, winnerRoundGameList: [{ key: '1', gameList: [final] }] };
    const open = { isEnableEditPredictions: true, firstGameStartTime: '1900-01-01T00:00:01' };
    return { madnessBracketVm: { ...rounds, ...open, knockoutTeamIdList: [] } };
  };
  await lastCall('madnessbarcket').succeed(bracketWith('owls'));
  expect(screen.queryByText(/You can predict/)).toBeNull();
  fireEvent.press(screen.getByText('owls'));
  await press('Save');
  await lastCall('setfinalscore').fail(1);
  await lastCall('madnessbarcket').succeed(bracketWith('cats'));
  await press('Save');
  expect(lastCall('setfinalscore').input).toMatchObject({ winningTeamId: 'cats', homeScore: '3', awayScore: '1' });
  // If both scores are equal, the second team wins.
  fireEvent.changeText(screen.getByDisplayValue('3'), '1');
  await lastCall('setfinalscore').fail(1);
  await press('Save');
  expect(lastCall('setfinalscore').input).toMatchObject({ winningTeamId: 'bees', homeScore: '1', awayScore: '1' });
  // If the dialog is opened again while a score is being saved, it shows that score.
  fireEvent.changeText(screen.getAllByDisplayValue('1')[0]!, '5');
  await lastCall('setfinalscore').fail(1);
  await press('Save');
  await press('Close');
  fireEvent.press(screen.getByText('cats'));
  screen.getByDisplayValue('5');
});
