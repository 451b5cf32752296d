import { CODES } from '@/core/AppConstants';
import { NavigationAction, NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import type { ExecutedAction } from '@/core/store/slice';
import { t } from '@/i18n';
import { Loaded } from '@/ui/components/frame/Loaded';
import { LoadingIndicator } from '@/ui/components/progress/LoadingIndicator';
import { MemberFrame } from '../member/MemberFrame';
import { SignInInvitation } from '../member/SignInInvitation';

/** A member without a school is led to where schools are found. */
export function findSchool({ error }: ExecutedAction): void {
  if (error?.code !== CODES.HAVE_NO_JOINED_SCHOOL) return;
  NavigationService.navigateByAction(NavigationAction.RESET, Routes.app.main.home, { tab: 1 });
}

interface NoSchoolYetProps {
  userId?: string;
  progress?: ExecutedAction;
  onRetry: () => void;
}

/** The Network tab until a school has loaded; after a failure the side bar still leads to the other schools. */
export const NoSchoolYet = ({ userId, progress, onRetry }: NoSchoolYetProps) =>
  progress?.isExecuting ? (
    <LoadingIndicator />
  ) : (
    <MemberFrame userId={userId} title={t('common.common.Network')} sourceScreen="widget">
      {/* Nothing is loaded for a guest whom the school doesn't admit. */}
      {progress ? <Loaded progress={progress} onRetry={onRetry} /> : <SignInInvitation />}
    </MemberFrame>
  );
