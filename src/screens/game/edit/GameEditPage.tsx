import type { ReactNode } from 'react';
import { View } from 'react-native';
import { AdsUnit } from '@/ads/AdsUnit';
import { t } from '@/i18n';
import type { Progress } from '@/ui/components/frame/Loaded';
import type { HeaderButtonProps } from '@/ui/components/frame/PageHeader';
import { TabFailure } from '@/ui/components/frame/TabFailure';
import { LoadingIndicator } from '@/ui/components/progress/LoadingIndicator';
import { homeHeader } from '@/ui/components/tabs/HomeHeader';
import { SmartView } from '@/ui/components/tabs/SmartView';
import { Container, Header } from '@/ui/kit';
import { StyleHelper } from '@/ui/styles';
import { RefusedEdit } from './RefusedEdit';
import { ScoreBoard } from './ScoreBoard';
import { type ScoredGame, ScoreLine } from './ScoreLine';
import { TeamNamesContext } from './ScoreRow';

const HEIGHT = 135;
const BUTTON = 44;

interface GameEditPageProps {
  game: ScoredGame | null;
  loading?: Progress;
  /** Retries a failed load of the game. */
  onRetry: () => void;
  /** Called when the user pulls the page down. Call `end` when the reload has ended. */
  onRefresh?: (end: () => void) => void;
  onBack: () => void;
  /** Buttons at the end of the header. */
  right?: HeaderButtonProps[];
  /** A button under the score. */
  button?: ReactNode;
  /** Shown instead of the ad. */
  footer?: ReactNode;
  children?: ReactNode;
}

/** The frame of most game editors: the teams and their score above the editor. */
export const GameEditPage = ({ game, loading, footer = <AdsUnit />, children, ...props }: GameEditPageProps) => (
  <Container grayBg>
    <View style={{ flex: 1 }}>
      <SmartView
        {...homeHeader({
          height: HEIGHT,
          left: { icon: 'arrow-back', label: t('components.frame.back'), onPress: props.onBack },
          right: props.right,
        })}
        renderCollapsableHeader={() => game && <ScoreBoard game={game}>{props.button}</ScoreBoard>}
        renderStickyHeader={() => (
          <Header hasBgImg {...StyleHelper.userHeaderStyleBgImg}>
            {game && (
              <View style={{ flex: 1, paddingLeft: BUTTON, paddingRight: props.right?.length ? BUTTON : 6 }}>
                <ScoreLine game={game} />
              </View>
            )}
          </Header>
        )}
        onRefresh={game ? props.onRefresh : undefined}
      >
        {game ? (
          <TeamNamesContext value={[game.team1Name, game.team2Name]}>{children}</TeamNamesContext>
        ) : (
          <TabFailure load={loading} onRetry={props.onRetry} />
        )}
      </SmartView>
      {loading?.isExecuting && <LoadingIndicator />}
    </View>
    {game && <RefusedEdit game={game} />}
    {footer}
  </Container>
);
