import { View } from 'react-native';
import type { ExecutedAction } from '@/core/store/slice';
import { t } from '@/i18n';
import { Loaded } from '@/ui/components/frame/Loaded';
import { LoadingIndicator } from '@/ui/components/progress/LoadingIndicator';
import { AppColors } from '@/ui/styles';
import { MemberFrame } from '../shared/member/MemberFrame';
import { SignInInvitation } from '../shared/member/SignInInvitation';

interface NoSchoolYetProps {
  userId?: string;
  /** False for a guest if the school isn't open to guests. Nothing is loaded then. */
  hasAccess: boolean;
  /** The school will probably show a grid of widgets, so the page has the background color of the grid already. */
  isGrid: boolean;
  progress?: ExecutedAction;
  onRetry: () => void;
}

/** The Network tab before a school has loaded. After a failure, a member can open other schools in the side bar. */
export const NoSchoolYet = ({ userId, hasAccess, isGrid, progress, onRetry }: NoSchoolYetProps) =>
  hasAccess && (!progress || progress.isExecuting) ? (
    <View style={{ flex: 1, backgroundColor: isGrid ? AppColors.brand.primary : undefined }}>
      <LoadingIndicator color={isGrid ? '#fff' : undefined} />
    </View>
  ) : (
    <MemberFrame userId={userId} title={t('common.common.Network')} sourceScreen="widget">
      {hasAccess ? <Loaded progress={progress} onRetry={onRetry} /> : <SignInInvitation />}
    </MemberFrame>
  );
