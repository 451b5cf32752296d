import { createContext } from 'react';

/** Whether the page around is the one on top: the windows of a covered page wait until it is seen again. */
export const InSight = createContext(true);
