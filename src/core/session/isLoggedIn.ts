/*
 * Sorts user IDs into guests, signed-in users and nobody.
 */
import { USER_GUEST } from '../AppConstants';

export const isGuest = (userId?: string | null): boolean => userId === USER_GUEST;
export const isLoggedIn = (userId?: string | null): boolean => Boolean(userId) && !isGuest(userId);
