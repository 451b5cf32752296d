import { Logger } from '@/core/Logger';
import { SessionActionTypes } from '@/core/session/actionTypes';
import { SessionValues } from '@/core/session/SessionValues';
import { afterAction, StoreManager } from '@/core/store/StoreManager';
import { gameUpdated } from './broadcasts';
import { reapplyEdit } from './edits/edits';
import { isResultSettled } from './edits/latePoints';
import { type GameId, type GameType, gameKey } from './gameKeys';
import { type GameEditScoreVm, withPeriodMemory } from './gameRecord';
import { copy, isoNow, readAllLatest, storedGames, whenSaved } from './offlineData';
import { callsOfGame, canDiscard, isOfOtherUser } from './pendingCalls';
import type { OfflineGameRecord } from './storedRecords';

/** Games that nobody has used for long give way: a record tells the hour. */
const isUpToDate = ({ saveTime, needsReload, isInDoubt }: OfflineGameRecord) =>
  !needsReload && !isInDoubt && saveTime.slice(0, 13) === isoNow().slice(0, 13);
const isSameText = (one: unknown, other: unknown) => JSON.stringify(one) === JSON.stringify(other);

/** The games that can be worked on without a connection. */
class GameStorage {
  getGame(gameId: GameId, gameType: GameType): OfflineGameRecord | null {
    const record = storedGames.entries[gameKey(gameId, gameType)];
    return record ? copy(record) : null;
  }

  /** Whether another member than the signed-in one has loaded the game: what it allows them counts for nobody else. */
  isOfOtherUser(gameId: GameId, gameType: GameType): boolean {
    const record = storedGames.entries[gameKey(gameId, gameType)];
    return !!record && isOfOtherUser(record);
  }

  getOwnGame = (gameId: GameId, gameType: GameType): OfflineGameRecord | null =>
    this.isOfOtherUser(gameId, gameType) ? null : this.getGame(gameId, gameType);

  /** By their numbers. */
  getGameList = (): OfflineGameRecord[] =>
    Object.values(storedGames.entries)
      .filter(({ data }) => data?.gameId !== undefined && data.gameType !== undefined)
      .sort((one, other) => Number(one.data.gameId) - Number(other.data.gameId))
      .map(copy);

  /** Makes an edit on a game. What it throws leaves the game as it was. */
  editGame<Answer>(gameId: GameId, gameType: GameType, edit: (record: OfflineGameRecord | null) => Answer): Answer {
    let answer!: Answer;
    storedGames.change(gameKey(gameId, gameType), stored => {
      const record = stored && !isOfOtherUser(stored) ? copy(stored) : null;
      answer = edit(record);
      return record ? { ...record, saveTime: isoNow() } : stored;
    });
    return answer;
  }

  /**
   * Keeps a game that the server has sent, with the edits that it has yet to hear of. What it was asked for before it
   * heard of others is older than what is here.
   */
  saveGame(gameId: GameId, gameType: GameType, sent: GameEditScoreVm, askedOn?: string): void {
    storedGames.change(gameKey(gameId, gameType), record => {
      const isOlder =
        !!record &&
        !!askedOn &&
        !isOfOtherUser(record) &&
        (record.fetchFromServerTime > askedOn || (!!record.isInDoubt && this.hasPendingCalls(gameId, gameType)));
      // The next answer counts, though somebody has put back the device's clock.
      if (isOlder) return { ...record, fetchFromServerTime: isoNow() };
      const data = withPeriodMemory(this.withWaitingEdits(gameId, gameType, sent), record?.data);
      const userId = SessionValues.get('userId');
      if (record && isUpToDate(record) && record.userId === userId && isSameText(record.data, data)) return record;
      return { saveTime: isoNow(), fetchFromServerTime: isoNow(), pendingTaskCount: 0, userId, data };
    });
  }

  /** Whether the server has yet to hear of something that the signed-in member has entered. */
  private hasPendingCalls = (gameId: GameId, gameType: GameType): boolean =>
    !callsOfGame(gameId, gameType).every(isOfOtherUser);

  private withWaitingEdits(gameId: GameId, gameType: GameType, sent: GameEditScoreVm): GameEditScoreVm {
    const game = copy(sent);
    for (const task of callsOfGame(gameId, gameType)) {
      const { replayData, edits } = task.data ?? {};
      // What others have entered on this device they were allowed to.
      game.isSportAdmin = sent.isSportAdmin || isOfOtherUser(task);
      if (replayData && !isResultSettled(task, game))
        reapplyEdit(game, replayData.apiUrl, edits ?? replayData.jsonData);
    }
    return { ...game, isSportAdmin: sent.isSportAdmin };
  }

  /** Has the open pages show a game as it stands here by now. */
  showGame(gameId: GameId, gameType: GameType): GameEditScoreVm | undefined {
    const game = this.getOwnGame(gameId, gameType)?.data;
    if (game) StoreManager.getStore().dispatch(gameUpdated(game));
    return game;
  }

  saveAndShowGame(sent: GameEditScoreVm, askedOn?: string): void {
    const { gameId, gameType } = sent;
    this.saveGame(gameId, gameType, sent, askedOn);
    this.showGame(gameId, gameType);
  }

  /** Stores downloaded games, and says whether there was room for all of them. */
  async saveGameList(sent: GameEditScoreVm[], askedOn: string): Promise<boolean> {
    for (const game of sent) {
      const { gameId, gameType } = game;
      if (gameId === undefined || gameType === undefined) continue;
      this.saveGame(gameId, gameType, game, askedOn);
      if (!(await whenSaved())) return false;
    }
    return true;
  }

  /** Games stay whose waiting edits may not be given up. */
  clearGameData(mayGo = canDiscard): void {
    for (const [key, { data }] of Object.entries(storedGames.entries)) {
      const edits = callsOfGame(data.gameId, data.gameType);
      if (edits.every(mayGo)) storedGames.change(key, () => undefined);
    }
  }
}

export const OfflineStorageService = new GameStorage();

const SIGN_OUTS: string[] = [SessionActionTypes.LOGOUT_SUCCESS, SessionActionTypes.LOGOUT_SUPER_ADMIN];

/** Games hold their players' student IDs: whoever signs out leaves only those that still owe the server something. */
export const forgetGamesOnSignOut = () =>
  afterAction(({ type, hasExpired }) => {
    if (!SIGN_OUTS.includes(type) || hasExpired) return;
    readAllLatest().then(() => OfflineStorageService.clearGameData(() => false), Logger.throw);
  });
