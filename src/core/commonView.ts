import { CommonService } from './session/CommonService';
import { query } from './store/slice';

/** `loadScreenView` for screens without a view endpoint of their own. Only the screen tracking uses the reply. */
export const commonView = () => query(CommonService.loadDefault, { skipsAccountCheck: true, storesNoRecord: true });
