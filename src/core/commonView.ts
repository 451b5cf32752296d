import { CommonService } from './session/CommonService';
import { query } from './store/slice';

/** The view load of screens without a view endpoint of their own: it feeds the screen tracking and nothing else. */
export const commonView = () => query(CommonService.loadDefault, { skipsAccountCheck: true, isUntracked: true });
