import type { ReactNode } from 'react';
import { AdsUnit } from '@/ads/AdsUnit';
import type { Progress } from '@/ui/components/frame/Loaded';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { Content } from '@/ui/kit';
import { ScoreBoard, type ScoredGame } from './ScoreBoard';

interface GameEditPageProps {
  game: ScoredGame | null;
  loading?: Progress;
  onRetry: () => void;
  onBack: () => void;
  right?: ReactNode;
  /** In place of the ad. */
  footer?: ReactNode;
  children?: ReactNode;
}

/** What the editors of a game share: its teams and their score above what is edited. */
export const GameEditPage = ({ game, children, footer = <AdsUnit />, ...frame }: GameEditPageProps) => (
  <ScreenFrame title={game && `${game.team1Name} : ${game.team2Name}`} footer={footer} {...frame}>
    {game && (
      <Content keyboardShouldPersistTaps="handled">
        <ScoreBoard game={game} />
        {children}
      </Content>
    )}
  </ScreenFrame>
);
