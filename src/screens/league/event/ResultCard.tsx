import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Picker } from '@/ui/components/picker/Picker';
import { Input, Text, Thumbnail } from '@/ui/kit';
import { AppStyles } from '@/ui/styles';
import { type EventTeam, type EventTeamResult, SportEventResultType } from './records';

type ResultTexts = 'screens.league.editSportEventResult' | 'screens.team.reportEventTeamResult';

interface ResultCardProps {
  team: EventTeam;
  /** A `SportEventResultType`. */
  resultType?: number;
  texts: ResultTexts;
  /** The value if no position is chosen. */
  noPosition: number;
  onChange: (fields: Partial<EventTeamResult>) => void;
}

/** A team of an event, with the fields for its result. */
export const ResultCard = ({ team, ...input }: ResultCardProps) => (
  <View style={styles.card}>
    <View style={[styles.line, { gap: 8 }]}>
      <Thumbnail source={team.teamLogo} style={AppStyles.smallAvatarBorder} />
      <Text strong numberOfLines={2} style={{ flex: 1 }}>
        {team.teamName}
      </Text>
    </View>
    <ResultInput name={team.teamName} result={team.teamResult ?? {}} {...input} />
  </View>
);

type ResultInputProps = Omit<ResultCardProps, 'team'> & { name?: string; result: EventTeamResult };

function ResultInput({ name, result, resultType, texts, noPosition, onChange }: ResultInputProps) {
  if (resultType === SportEventResultType.TIME) {
    const label = t(`${texts}.time`);
    const part = (field: 'hours' | 'minutes' | 'seconds', unit: string, options?: number[] | null) => (
      <View style={styles.part}>
        <Picker
          iosHeader={label}
          placeholder="--"
          selectedValue={result[field]}
          onValueChange={value => onChange({ [field]: value })}
          style={{ flex: 1 }}
        >
          <Picker.Item label={t('screens.team.reportEventTeamResult.select1')} value={-1} />
          {(options ?? []).map(option => (
            <Picker.Item key={option} label={String(option)} value={option} />
          ))}
        </Picker>
        <Text muted>{unit}</Text>
      </View>
    );
    return (
      <View style={styles.line}>
        <Text muted>{`${label}: `}</Text>
        {part('hours', 'H', result.hourData)}
        {part('minutes', 'M', result.timeData)}
        {part('seconds', 'S', result.timeData)}
      </View>
    );
  }
  if (resultType === SportEventResultType.SCORE) {
    return (
      <View style={styles.line}>
        <Text muted>{`${t(`${texts}.score`)}: `}</Text>
        <Input
          placeholder={t(`${texts}.inputScore`)}
          aria-label={`${name} ${t(`${texts}.score`)}`}
          value={String(result.score ?? '')}
          keyboardType="numeric"
          autoCorrect={false}
          autoCapitalize="none"
          onChangeText={score => onChange({ score })}
          style={{ flex: 1, minWidth: 0 }}
        />
      </View>
    );
  }
  const label = t(`${texts}.position`);
  return (
    <View style={styles.line}>
      <Text muted>{`${label}: `}</Text>
      <Picker
        iosHeader={label}
        placeholder={t(`${texts}.select`)}
        selectedValue={result.position ?? noPosition}
        onValueChange={position => onChange({ position })}
        style={{ flex: 1 }}
      >
        <Picker.Item label={t(`${texts}.select`)} value={noPosition} />
        {result.positionData?.map(position => (
          <Picker.Item key={position} label={String(position)} value={position} />
        ))}
      </Picker>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 4, marginBottom: 6, padding: 12, backgroundColor: '#fff' },
  /** The border shows that a unit such as "H" belongs to the number before it. */
  part: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 6,
    borderWidth: 1,
    borderColor: '#d5d9dd',
    borderRadius: 6,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 44 },
});
