import { NavigationService } from '@/core/navigation/NavigationService';
import { t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { EmptyState } from '@/ui/components/lists/EmptyState';

/** Stands in for a screen that the app doesn't have yet, and leads back. */
export function NotBuiltScreen() {
  return (
    <ScreenFrame title={t('components.frame.notBuiltTitle')} onBack={NavigationService.goBack}>
      <EmptyState text={t('components.frame.notBuilt')} />
    </ScreenFrame>
  );
}
