import { t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { Button } from '@/ui/kit';
import { openSignIn } from './MemberFrame';

/** Shown to guests instead of content for members. */
export const SignInInvitation = () => (
  <EmptyState picture="teams" text={t('screens.member.home.pleaseLogin')}>
    <Button primary full style={{ flex: 1 }} onPress={openSignIn}>
      {t('screens.member.home.login')}
    </Button>
  </EmptyState>
);
