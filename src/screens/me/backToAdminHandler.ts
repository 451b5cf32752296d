import { NavigationAction, NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { SessionActions } from '@/core/session/actions';
import { SessionValues } from '@/core/session/SessionValues';
import { StoreManager } from '@/core/store/StoreManager';

const DELAY = 100;

function goBack(): void {
  const admin = SessionValues.get('superAdminBackupData');
  StoreManager.getStore().dispatch(SessionActions.switchBackToSuperAdmin(admin));
  setTimeout(() => NavigationService.navigateByAction(NavigationAction.RESET, Routes.app.admin.self), DELAY);
}

/** Returns the function that switches back to the administrator. Undefined if no administrator acts as the member. */
export const backToAdminHandler = () => (SessionValues.get('isLoginFromSuperAdmin') ? goBack : undefined);
