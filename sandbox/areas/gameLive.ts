import type { GameLiveView, LiveActivityRecord, LiveHistory } from '../../src/screens/game/liveView/records';
import { asInstant } from '../db';
import type { Game } from '../db/records';
import { ApiError, post } from '../router';
import { screenView } from '../screenView';
import { gameInfo, requireGame } from './game';
import { gameEditView } from './gameEditViews';
import { feedView, gameTag } from './gameFeed';

/** The live view of a game, for spectators. */

const PAGE_SIZE = 20;

/** Newest first. */
const historyOf = ({ history = [] }: Game, page = 0): LiveHistory => ({
  historyList: history.slice(page * PAGE_SIZE, (page + 1) * PAGE_SIZE).map(
    ({ action, data, updateOn }): LiveActivityRecord => ({
      action,
      data: JSON.stringify(data),
      updateOn: asInstant(updateOn),
    }),
  ),
  historyCount: history.length,
});

export const gameLive = [
  post('/v3/views/mobile/games/loadgameliveview', context => {
    const game = requireGame(context, context.input.entityId);
    const { view } = context.input;
    if (view !== 'live' && view !== 'activity') throw new ApiError(1, 'This tab does not exist.');
    return screenView<GameLiveView & { gameLiveViewVm: { moreActivityCount: number } }>(context, {
      gameLiveViewVm: {
        view,
        viewModel: view === 'live' ? historyOf(game) : feedView(context, gameTag(game)),
        gameEditScoreVm: gameEditView(context, game),
        gameInfo: gameInfo(game, context.requireMember()),
        enableActivityFeed: true,
        moreActivityCount: 3,
      },
    });
  }),
  post('/v3/games/getliveactivitylist', context =>
    historyOf(requireGame(context), Number(context.input.pageIndex) || 0),
  ),
];
