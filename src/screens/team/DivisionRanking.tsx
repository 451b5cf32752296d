import { View } from 'react-native';
import { PickerRow } from '@/ui/components/inputs/PickerRow';
import { Text } from '@/ui/kit';
import { Ranking, RankRow } from './Ranking';

export interface DivisionOption {
  id: string;
  name: string;
}

interface DivisionRankingProps {
  offered: DivisionOption[];
  ranked: DivisionOption[];
  /** The text of the picker that adds a division. */
  prompt: string;
  /** Marks the picker, because no division is ranked yet. */
  isMissing?: boolean;
  onChange: (ranked: DivisionOption[]) => void;
}

/** The captain picks the divisions in which the team would like to play, and puts them in order. */
export function DivisionRanking({ offered, ranked, prompt, isMissing, onChange }: DivisionRankingProps) {
  const unranked = offered.filter(({ id }) => !ranked.some(division => division.id === id));
  return (
    <>
      <Ranking entries={ranked} canRemove onChange={onChange} renderName={({ name }) => <Text>{name}</Text>} />
      {unranked.length > 0 && (
        <RankRow place={ranked.length + 1}>
          <View style={{ flex: 1 }}>
            <PickerRow
              value={null}
              isPreset
              isMissing={isMissing}
              prompt={prompt}
              options={unranked.map(division => ({ label: division.name, value: division }))}
              onChange={division => division && onChange([...ranked, division])}
            />
          </View>
        </RankRow>
      )}
    </>
  );
}
