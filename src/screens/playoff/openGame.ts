import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import type { BracketGame } from '../shared/bracket/records';

const PLAYOFF_GAME = 1;

export const openGame = ({ id }: BracketGame) =>
  NavigationService.navigateToPage(Routes.app.game.self, { gameId: id, gameType: PLAYOFF_GAME });
