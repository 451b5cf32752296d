import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Text, Thumbnail } from '@/ui/kit';
import { AppColors, AppStyles } from '@/ui/styles';
import { pickOf, pickText, scoreText } from '../event/picks';
import type { PickEmGame, Picks, TeamPrediction } from '../event/records';

const TEXTS = 'screens.league.sportEvent';

interface ClosedGameProps {
  game: PickEmGame;
  winners: Picks;
  /** The picks of the member's team, if it takes part. */
  picks?: Picks;
  /** The predictions of all teams, or none while they are hidden. */
  predictions: TeamPrediction[];
}

/** The winner of a game, and the teams' predictions. */
export function ClosedGame({ game, winners, picks, predictions }: ClosedGameProps) {
  return (
    <>
      <GameFact label={t(`${TEXTS}.Winner`)} value={pickText(winners, game)} />
      {picks && (
        <GameFact
          label={t(`${TEXTS}.YourPredict`)}
          value={pickText(picks, game)}
          color={verdictColor(pickOf(winners, game), pickOf(picks, game))}
        />
      )}
      {picks && game.isTiebreaker && (
        <GameFact label={t(`${TEXTS}.YourTiebreakerScore`)} value={scoreText(picks)} isLarge />
      )}
      {predictions.length > 0 && (
        <View style={styles.row}>
          <Text xs muted style={styles.wide}>
            {t(`${TEXTS}.Teams`)}
          </Text>
          <Text xs muted>
            {t(`${TEXTS}.Prediction`)}
          </Text>
        </View>
      )}
      {predictions.map(({ teamLogo, teamName, pickEmResult }, index) => {
        const theirs = pickEmResult ?? {};
        return (
          <View key={index} style={styles.row}>
            <Thumbnail source={teamLogo} style={AppStyles.xsmallAvatarBorder} />
            <Text numberOfLines={1} style={styles.wide}>
              {teamName}
            </Text>
            <Text numberOfLines={1} style={styles.prediction}>
              {`${pickText(theirs, game)}${game.isTiebreaker ? ` (${scoreText(theirs)})` : ''}`}
            </Text>
          </View>
        );
      })}
    </>
  );
}

const verdictColor = (winner?: string, pick?: string) => {
  if (!winner) return AppColors.brand.info;
  return winner === pick ? AppColors.brand.success : AppColors.brand.danger;
};

const GameFact = ({
  label,
  value,
  color,
  isLarge,
}: {
  label: string;
  value: string;
  color?: string;
  isLarge?: boolean;
}) => (
  <View style={styles.row}>
    <Text>{`${label}: `}</Text>
    <Text lg={isLarge} style={[styles.wide, color !== undefined && { color }]}>
      {value}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  wide: { flex: 1 },
  prediction: { maxWidth: '55%' },
});
