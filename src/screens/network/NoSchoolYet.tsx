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
  /** Nothing is loaded for a guest whom the school doesn't admit. */
  isAdmitted: boolean;
  /** The school shows itself as a grid of widgets, whose ground is there from the first drawing. */
  isGrid: boolean;
  progress?: ExecutedAction;
  onRetry: () => void;
}

/** The Network tab until a school has loaded; after a failure the side bar still leads to the other schools. */
export const NoSchoolYet = ({ userId, isAdmitted, isGrid, progress, onRetry }: NoSchoolYetProps) =>
  isAdmitted && (!progress || progress.isExecuting) ? (
    <View style={{ flex: 1, backgroundColor: isGrid ? AppColors.brand.primary : undefined }}>
      <LoadingIndicator color={isGrid ? '#fff' : undefined} />
    </View>
  ) : (
    <MemberFrame userId={userId} title={t('common.common.Network')} sourceScreen="widget">
      {isAdmitted ? <Loaded progress={progress} onRetry={onRetry} /> : <SignInInvitation />}
    </MemberFrame>
  );
