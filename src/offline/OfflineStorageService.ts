import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { SessionValues } from '@/core/session/SessionValues';
import { BackgroundTaskService } from './BackgroundTaskService';
import { type GameId, type GameType, gameKey } from './gameKeys';
import { type GameEditScoreVm, withNews, withPeriodMemory } from './gameRecord';
import { copy, games, now, saved } from './offlineData';

/** A game on this device. Problem reports carry these records, so the field names are fixed. */
export interface OfflineGameRecord {
  saveTime: string;
  fetchFromServerTime: string;
  pendingTaskCount: number;
  data: GameEditScoreVm;
  /** Who loaded the game: what they may do with it counts for them alone. Records of older versions don't say it. */
  userId?: string;
  /** An edit was given up, and the game still shows it. */
  needsReload?: boolean;
}

/** What the app alone knows of the periods goes on with what follows. */
const changed = (data: GameEditScoreVm, before?: GameEditScoreVm) => ({
  saveTime: now(),
  data: copy(withPeriodMemory(data, before)),
});

/** The games that can be worked on without a connection. */
class GameStorage {
  getGame(gameId: GameId, gameType: GameType): OfflineGameRecord | null {
    const record = games.entries[gameKey(gameId, gameType)];
    return record ? copy(record) : null;
  }

  /** Whether another member than the signed-in one has loaded the game: what it allows them counts for nobody else. */
  isOfAnother(gameId: GameId, gameType: GameType): boolean {
    const record = games.entries[gameKey(gameId, gameType)];
    return !!record && BackgroundTaskService.isOfAnother(record);
  }

  getOwnGame = (gameId: GameId, gameType: GameType): OfflineGameRecord | null =>
    this.isOfAnother(gameId, gameType) ? null : this.getGame(gameId, gameType);

  /** By their numbers. */
  getGameList = (): OfflineGameRecord[] =>
    Object.values(games.entries)
      .filter(({ data }) => data?.gameId !== undefined && data.gameType !== undefined)
      .sort((one, other) => Number(one.data.gameId) - Number(other.data.gameId))
      .map(copy);

  /** Makes an edit on a game. What it throws leaves the game as it was. */
  editGame<Answer>(gameId: GameId, gameType: GameType, edit: (record: OfflineGameRecord | null) => Answer): Answer {
    let answer!: Answer;
    games.change(gameKey(gameId, gameType), stored => {
      const record = stored && !BackgroundTaskService.isOfAnother(stored) ? copy(stored) : null;
      answer = edit(record);
      return record ? { ...record, ...changed(record.data) } : stored;
    });
    return answer;
  }

  /**
   * Keeps a game that the server has sent, and says whether it was behind: edits that were made or sent since it was
   * asked for, or that it has yet to hear of, stay.
   */
  saveGame(gameId: GameId, gameType: GameType, sent: GameEditScoreVm, askedOn?: string): boolean {
    let isBehind = false;
    games.change(gameKey(gameId, gameType), record => {
      isBehind =
        !!record && !!askedOn && (record.saveTime > askedOn || BackgroundTaskService.countOfGame(gameId, gameType) > 0);
      return {
        fetchFromServerTime: now(),
        pendingTaskCount: 0,
        userId: SessionValues.get('userId'),
        needsReload: isBehind && record?.needsReload,
        ...changed(isBehind ? withNews(record!.data, sent) : sent, record?.data),
      };
    });
    return isBehind;
  }

  /** Stores downloaded games, and says whether there was room for all of them. */
  async saveGameList(sent: GameEditScoreVm[] = [], askedOn: string): Promise<boolean> {
    for (const game of sent) {
      const { gameId, gameType } = game;
      if (gameId === undefined || gameType === undefined) continue;
      this.saveGame(gameId, gameType, game, askedOn);
      if (!(await saved())) return false;
    }
    return true;
  }

  clearGameData(): void {
    for (const key of Object.keys(games.entries)) games.change(key, () => undefined);
  }

  /** Sends the game as it stands here and every waiting call to those who can find out why they don't get through. */
  readonly reportProblem = (
    gameId: GameId,
    gameType: GameType,
    schoolId: unknown,
    onSuccess: OnSuccess,
    onFailure: OnFailure,
  ) => {
    const report = {
      entityId: String(gameId),
      entityType: gameType,
      vmData: JSON.stringify(this.getGame(gameId, gameType)),
      pendingTaskData: JSON.stringify(BackgroundTaskService.getCurrentExecutingData()),
      schoolId,
    };
    ApiService.post('/v3/me/reportofflineproblem', report, onSuccess, onFailure);
  };
}

export const OfflineStorageService = new GameStorage();
