import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { currency, t } from '@/i18n';
import { openExternal } from '@/platform/openExternal';
import { Icon, Pressable, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { ActiveTeamEntry, TShirtLink } from '../../shared/member/records';
import { EventSection } from './EventSection';
import { GameSection, type GameSectionProps } from './GameSection';
import { TeamCard } from './TeamCard';
import { openTeam, TeamHead } from './TeamHead';

const TEXTS = 'screens.member.teams';

interface TeamRowProps {
  team: ActiveTeamEntry;
  sendingAnswer: GameSectionProps['sendingAnswer'];
  onAnswer: (teamId: string, ...answer: Parameters<NonNullable<GameSectionProps['onAnswer']>>) => void;
  onCloseTShirtLink: (teamId: string) => void;
}

/** One of the member's teams. */
export const TeamRow = memo(({ team, sendingAnswer, onAnswer, onCloseTShirtLink }: TeamRowProps) => {
  const { teamId, upcomingGame, previousGame, upcomingEvent, previousEvent, tShirtLink } = team;
  const note = noteOf(team);
  return (
    <TeamCard head={<TeamHead team={team} league={team} isLogoAbove />}>
      {team.isEventTeam ? (
        <>
          <EventSection event={upcomingEvent} isNext />
          <EventSection event={previousEvent} />
        </>
      ) : (
        <>
          <GameSection
            game={upcomingGame}
            isNext
            sendingAnswer={sendingAnswer}
            onAnswer={(...answer) => onAnswer(teamId, ...answer)}
          />
          <GameSection game={previousGame} />
        </>
      )}
      {note && (
        <Pressable onPress={() => openTeam(teamId)} style={styles.note}>
          <Text xs center style={{ color: AppColors.brand.info }}>
            {note}
          </Text>
        </Pressable>
      )}
      {team.isShowCustomLink && tShirtLink && (
        <TShirtStrip link={tShirtLink} onClose={() => onCloseTShirtLink(teamId)} />
      )}
    </TeamCard>
  );
});

/** Returns a text if the member still has to pay a fee or pass a quiz for the team. */
function noteOf({ needPay, needTakeQuiz, payAmount = 0 }: ActiveTeamEntry): string | null {
  const amount = currency(payAmount);
  if (needPay && needTakeQuiz) return t(`${TEXTS}.youNeedPayAndPassQuiz`, { amount });
  if (needPay) return t(`${TEXTS}.youNeedPay`, { amount });
  return needTakeQuiz ? t(`${TEXTS}.youNeedPassQuiz`) : null;
}

const TShirtStrip = ({ link, onClose }: { link: TShirtLink; onClose: () => void }) => (
  <View style={styles.strip}>
    <Pressable onPress={() => link.hRef && openExternal(link.hRef)} style={styles.link}>
      <Text xs numberOfLines={1} style={styles.linkText}>
        <Text xs style={[styles.linkText, { fontWeight: '600' }]}>
          {t(link.isCustomTShirt ? `${TEXTS}.customTeamTShirts` : `${TEXTS}.teamTShirts`)}
        </Text>
        {`  ${link.innerHtml ?? ''}`}
      </Text>
    </Pressable>
    {link.isShowCancelButton && (
      <Pressable onPress={onClose} aria-label={t('components.frame.close')} style={styles.close}>
        <Icon name="close" xs muted />
      </Pressable>
    )}
  </View>
);

const styles = StyleSheet.create({
  note: { padding: 12 },
  strip: { flexDirection: 'row', alignItems: 'center', minHeight: 44, backgroundColor: '#e8f2fb' },
  link: { flex: 1, minHeight: 44, justifyContent: 'center', paddingLeft: 12 },
  linkText: { color: AppColors.brand.info },
  close: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
