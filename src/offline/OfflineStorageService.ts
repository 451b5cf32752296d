import dayjs from 'dayjs';
import { OFFLINE_STORAGE_GAME_KEY } from '@/core/AppValues';
import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { StorageEngine } from '@/core/storage/StorageEngine';
import { BackgroundTaskService } from './BackgroundTaskService';
import { type GameId, type GameType, gameKey } from './gameKeys';
import { type GameEditScoreVm, withNews, withPeriodMemory } from './gameRecord';

/** A game on this device. Problem reports carry these records, so the field names are fixed. */
export interface OfflineGameRecord {
  saveTime: string;
  fetchFromServerTime: string;
  pendingTaskCount: number;
  data: GameEditScoreVm;
}

const KEPT_DAYS = 30;
const storage = StorageEngine(OFFLINE_STORAGE_GAME_KEY);
const copy = <T>(value: T): T => JSON.parse(JSON.stringify(value));

/** The games that can be worked on without a connection. */
class GameStorage {
  private games: Record<string, OfflineGameRecord> = {};
  private isSaving = false;
  private hasChanged = false;
  /** Until the stored games have been read there are none. */
  readonly loaded = this.load();

  private async load(): Promise<void> {
    const stored: Record<string, OfflineGameRecord> = await storage.load().catch(() => ({}));
    const oldest = dayjs().subtract(KEPT_DAYS, 'day');
    for (const [key, record] of Object.entries(stored)) {
      if (record?.saveTime && dayjs(record.saveTime).isAfter(oldest)) this.games[key] ??= record;
    }
  }

  /** One write at a time; what changes meanwhile goes with the next. */
  private async save(): Promise<void> {
    this.hasChanged = true;
    if (this.isSaving) return;
    this.isSaving = true;
    await this.loaded;
    while (this.hasChanged) {
      this.hasChanged = false;
      await storage.save(this.games).catch(() => {});
    }
    this.isSaving = false;
  }

  getGame(gameId: GameId, gameType: GameType): OfflineGameRecord | null {
    const record = this.games[gameKey(gameId, gameType)];
    return record ? copy(record) : null;
  }

  /** By their numbers. */
  getGameList = (): OfflineGameRecord[] =>
    Object.values(this.games)
      .filter(({ data }) => data?.gameId !== undefined && data.gameType !== undefined)
      .sort((one, other) => Number(one.data.gameId) - Number(other.data.gameId))
      .map(copy);

  /** With the old fetch time where the game was edited here. */
  saveGame(gameId: GameId, gameType: GameType, data: GameEditScoreVm, fetchFromServerTime = now()): void {
    const key = gameKey(gameId, gameType);
    const stored = this.games[key]?.data;
    this.games[key] = {
      saveTime: now(),
      fetchFromServerTime,
      pendingTaskCount: 0,
      data: copy(withPeriodMemory(data, stored)),
    };
    this.save();
  }

  /** Takes over what the server was asked for at a time. Edits made since, or that it has yet to hear of, stay. */
  receiveGame(gameId: GameId, gameType: GameType, sent: GameEditScoreVm, askedOn: string): void {
    const record = this.games[gameKey(gameId, gameType)];
    const isAhead = !!record && (record.saveTime > askedOn || BackgroundTaskService.countOfGame(gameId, gameType) > 0);
    this.saveGame(gameId, gameType, isAhead ? withNews(record.data, sent) : sent);
  }

  /** Downloaded games. */
  saveGameList(games: GameEditScoreVm[] = [], askedOn: string): void {
    for (const game of games) {
      const { gameId, gameType } = game;
      if (gameId !== undefined && gameType !== undefined) this.receiveGame(gameId, gameType, game, askedOn);
    }
  }

  clearGameData(): void {
    this.games = {};
    this.save();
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

export const now = () => new Date().toISOString();

export const OfflineStorageService = new GameStorage();
