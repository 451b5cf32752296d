import { StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { type TextKey, t } from '@/i18n';
import { Badge, Button, Pressable, Text, ThemeVariables, Thumbnail } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { TeamGameSummary } from '../../shared/member/records';
import type { GameAttendanceStatus } from '../../shared/member/service';
import { clockTime, mediumDate } from './moments';
import { RsvpLine } from './RsvpLine';
import { SectionHeader } from './SectionHeader';
import { openTeam } from './TeamHead';

const { app } = Routes;
const TEXTS = 'screens.member.teams';

export interface GameSectionProps {
  game?: TeamGameSummary | null;
  /** Whether this is the next game, with the member's answer. Otherwise it is the last one, with its result. */
  isNext?: boolean;
  sendingAnswer?: GameAttendanceStatus;
  onAnswer?: (game: TeamGameSummary, answer: GameAttendanceStatus) => void;
}

/** A team's next or last game. A tap opens the game. The opponent, the bracket and the score have their own links. */
export function GameSection({ game, isNext = false, sendingAnswer, onAnswer }: GameSectionProps) {
  if (!game || !(game.gameId > 0)) return null;
  const { gameId, gameType, gameDateTime, againstTeamId, againstTeamType = '', againstTeamName } = game;
  const title = t(`${TEXTS}.${isNext ? (gameType === 1 ? 'nextGame' : 'upcomingGame') : 'previousGame'}`);
  const opponent = (
    <Text numberOfLines={1}>
      {againstTeamType && <Text muted>{`${againstTeamType} `}</Text>}
      {againstTeamName}
    </Text>
  );
  return (
    <Pressable
      containsButtons
      areaLabel={t('components.frame.view', { name: title })}
      onPress={() => NavigationService.navigateToPage(app.game.self, { gameId, gameType })}
      style={[styles.section, isNext && styles.next]}
    >
      <GameHeader game={game} title={title} isNext={isNext} />
      <View style={styles.line}>
        <Thumbnail source={game.againstTeamLogo} style={styles.logo} />
        <View style={styles.opponent}>
          {againstTeamId ? (
            <Pressable onPress={() => openTeam(againstTeamId)} style={styles.link}>
              {opponent}
            </Pressable>
          ) : (
            opponent
          )}
          <Text note numberOfLines={1}>
            {game.gameLocation}
          </Text>
        </View>
        <View style={styles.state}>
          {isNext ? (
            <>
              <Text xs>{mediumDate(gameDateTime)}</Text>
              <Text note>{clockTime(gameDateTime).join(' ')}</Text>
            </>
          ) : (
            <>
              <ResultBadge result={game.gameResultType} />
              <Text note>{game.gamePlayedStatus}</Text>
            </>
          )}
        </View>
      </View>
      {isNext && game.rsvpNote ? (
        <RsvpLine note={game.rsvpNote} sending={sendingAnswer} onAnswer={answer => onAnswer?.(game, answer)} />
      ) : null}
    </Pressable>
  );
}

/** For a playoff game, a tap on this line opens the bracket. */
function GameHeader({ game, title, isNext }: { game: TeamGameSummary; title: string; isNext: boolean }) {
  if (game.gameType !== 1) {
    return (
      <SectionHeader title={title}>
        <ScoreButton game={game} />
      </SectionHeader>
    );
  }
  const openBracket = () => NavigationService.navigateToPage(app.playoff.bracket, { playoffId: game.playoffsId! });
  return (
    <Pressable containsButtons areaLabel={t(`${TEXTS}.playoff`)} onPress={openBracket}>
      <SectionHeader title={title} date={isNext ? mediumDate(game.gameDateTime) : undefined}>
        <Text xs style={{ color: AppColors.brand.info }}>
          {t(`${TEXTS}.playoff`)}
        </Text>
        <ScoreButton game={game} />
      </SectionHeader>
    </Pressable>
  );
}

const SCORE_BUTTONS: Record<number, TextKey> = { 1: `${TEXTS}.reportScore`, 2: `${TEXTS}.disputeScore` };

function ScoreButton({ game: { action, gameId, gameType } }: { game: TeamGameSummary }) {
  const text = SCORE_BUTTONS[action];
  if (!text) return null;
  return (
    <Button
      primary
      small
      onPress={() => NavigationService.navigateToPage(app.game.reportScore, { gameId, gameType })}
      style={styles.button}
    >
      {t(text)}
    </Button>
  );
}

const NOT_PLAYED = { text: 'notPlayed', badge: { warning: true } } as const;
const RESULTS = [
  NOT_PLAYED,
  { text: 'win', badge: { success: true } },
  { text: 'loss', badge: { danger: true } },
  { text: 'tied', badge: { info: true } },
  { text: 'dloss', badge: { danger: true } },
  { text: 'cancelled', badge: { danger: true } },
  { text: 'dwin', badge: { grey: true } },
] as const;

function ResultBadge({ result = 0 }: { result?: number }) {
  const { text, badge } = RESULTS[result] ?? NOT_PLAYED;
  return (
    <Badge xs goRight {...badge}>
      <Text>{t(`${TEXTS}.${text}`)}</Text>
    </Badge>
  );
}

const styles = StyleSheet.create({
  button: { marginLeft: 'auto' },
  section: { padding: 12, paddingTop: 6, borderTopWidth: 1, borderTopColor: ThemeVariables.listBorderColor },
  next: { backgroundColor: '#f7f9fb' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  logo: { width: 40, height: 40, borderRadius: 20 },
  opponent: { flex: 1, gap: 2, alignItems: 'flex-start' },
  link: { maxWidth: '100%' },
  state: { minWidth: 90, alignItems: 'flex-end', gap: 3 },
});
