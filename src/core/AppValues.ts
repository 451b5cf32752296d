/** The app's own names, colors, storage keys and measures. Values that the server uses, too, are in `AppConstants`. */

export const SITE_NAME = 'Quelvaris';
export const PRIMARY_COLOR = '#19589b';
export const SECONDARY_COLOR = '#eea236';

export const BACKGROUND_TASK_STORAGE_KEY = 'BACKGROUND_TASK_STORAGE_KEY';
export const OFFLINE_STORAGE_GAME_KEY = 'OFFLINE_STORAGE_GAME_KEY';
export const CLOCK_OFFSET_STORAGE_KEY = 'CLOCK_OFFSET_STORAGE_KEY';
export const FEED_BACK_HELPER_STORAGE_KEY = 'FEED_BACK_HELPER_STORAGE_KEY';
export const PUSH_NOTIFICATION_STORAGE_KEY = 'PUSH_NOTIFICATION_STORAGE_KEY';
export const NOTIFIED_VERSION_STORAGE_KEY = 'NOTIFIED_VERSION_STORAGE_KEY';

export const BACKGROUND_TASK_TYPE = { API_CALL: 1 } as const;
export const BACKGROUND_TASK_QUEUE_TYPE = { GAME: 'GAME TASK' } as const;

/** Search as you type: how long to wait after the last key, in milliseconds, and how many characters are needed. */
export const AUTO_SEARCH = { TIMEOUT_MIN: 1000, LENGTH_MIN: 3 } as const;
export const SCHEDULE_GAMES_PAGE_SIZE = 10;
/** How long a list must stay unchanged before its sticky headers are measured again, in milliseconds. */
export const SECTION_LAYOUT_UPDATED_DELAY = 400;
/** Lists show an ad at each item whose number is a multiple of this. */
export const BANNER_ADS_FREQUENCY = 3;

export const SCREENS = { LEAGUE: { TABS: { SCHEDULE: 'schedule' } } } as const;
export const STRINGS = { BYE: 'Bye' } as const;
