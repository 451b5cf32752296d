import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { Segment, SegmentButton, Text } from '@/ui/kit';

const { playoff } = Routes.app;

/** Switches between a playoff's bracket and its schedule. */
export const PlayoffTabs = ({ shown, playoffId }: { shown: 'bracket' | 'schedule'; playoffId: string }) => (
  <Segment whiteHeader>
    {(['bracket', 'schedule'] as const).map((page, index) => (
      <SegmentButton
        key={page}
        first={index === 0}
        last={index === 1}
        active={page === shown}
        onPress={() => page !== shown && NavigationService.navigateToPage(playoff[page], { playoffId })}
      >
        <Text>{t(`screens.playoff.${shown}.${page}`)}</Text>
      </SegmentButton>
    ))}
  </Segment>
);
