import AsyncStorage from '@react-native-async-storage/async-storage';
import { BackgroundTaskService } from './BackgroundTaskService';
import { EditGameScoreService, EditJerseyNumberService } from './gameServices';
import { OfflineStorageService } from './OfflineStorageService';

const player = (memberId: number, own = {}) => ({
  memberId,
  teamMemberId: memberId,
  teamId: 1,
  firstName: '',
  lastName: '',
  ...own,
});
const game = { gameId: 5, gameType: 0, schoolId: 's', team1Id: 1, team2Id: 2, team1Name: '', team2Name: '' };
const settle = () => new Promise(resolve => setTimeout(resolve, 10));

test('an edit changes the game on this device and owes the call to the server; a refused one does neither', async () => {
  const [done, failed] = [jest.fn(), jest.fn()];
  const reset = () => EditJerseyNumberService.resetJerseyNumbers({ gameId: 5, gameType: 0 }, done, failed);
  reset();
  await settle();
  expect(failed).toHaveBeenLastCalledWith({ message: expect.stringContaining('No Offline data') });

  OfflineStorageService.saveGame(5, 0, game);
  reset();
  await settle();
  expect(failed).toHaveBeenLastCalledWith({ message: expect.stringContaining('insufficient permission') });
  expect(BackgroundTaskService.getCurrentTaskCount()).toBe(0);

  const team1GameMembers = [player(1, { jerseyNumber: '7' })];
  OfflineStorageService.saveGame(5, 0, { ...game, isOfficialCanEdit: true, team1GameMembers });
  const score = { gameId: 5, gameType: 0, gameResult: 1, team1Score: '3', comments: 'Rain' };
  EditGameScoreService.editGameScore(score, done, failed);
  reset();
  await settle();
  expect(done).toHaveBeenCalledTimes(2);
  expect(BackgroundTaskService.countOfGame('5', '0')).toBe(2);

  // What is written down survives the app, and what the server sends doesn't undo what it has yet to hear.
  const sent = { ...game, team1GameMembers: [player(1, { jerseyNumber: '7', played: true }), player(2)] };
  OfflineStorageService.saveGameList([sent, { ...game, gameId: 6 }], new Date().toISOString());
  await settle();
  const stored = JSON.parse((await AsyncStorage.getItem('OFFLINE_STORAGE_GAME_KEY')) ?? '');
  expect(stored['5@0'].data).toMatchObject({
    team1Score: '3',
    comments: 'Rain',
    team1GameMembers: [{ jerseyNumber: '', played: true }, { memberId: 2 }],
  });
  expect(stored['6@0'].data.gameId).toBe(6);
  const calls = JSON.parse((await AsyncStorage.getItem('BACKGROUND_TASK_STORAGE_KEY')) ?? '');
  expect(calls['GAME TASK'].queueList[0].data.replayData).toEqual({
    apiMethod: 'post',
    apiUrl: 'v3/me/games/savescore',
    jsonData: score,
  });

  // Once the server has heard of everything its word counts, unless it was asked before the last edit.
  BackgroundTaskService.clearAllTask();
  const askedIn = (year: number) => {
    OfflineStorageService.receiveGame(5, 0, { ...game, team1Score: '8' }, `${year}-01-01T00:00:00.000Z`);
    return OfflineStorageService.getGame(5, 0)?.data.team1Score;
  };
  expect([askedIn(2000), askedIn(2999)]).toEqual(['3', '8']);
});
