import { CommonService } from './session/CommonService';
import { query } from './store/slice';

/**
 * `loadScreenView` for screens without a view endpoint of their own. It counts the visit, and its reply says which ads
 * the app may show.
 */
export const commonView = () => query(CommonService.loadDefault, { skipsAccountCheck: true, storesNoRecord: true });
