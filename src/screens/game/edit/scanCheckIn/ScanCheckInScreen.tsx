import { gameCheckInScreen } from '../checkIn/GameCheckInPage';

export const ScanCheckInScreen = gameCheckInScreen('scan');
