import { CommonService } from './session/CommonService';
import { loading } from './store/slice';

/** The view load of screens without a view endpoint of their own: it feeds the screen tracking and nothing else. */
export const commonView = () => loading(CommonService.loadDefault, { ignoresDemands: true, isUnseen: true });
