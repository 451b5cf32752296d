import { StyleSheet, View } from 'react-native';
import { CheckBox, Pressable, Text } from '@/ui/kit';

interface DivisionBoxesProps {
  divisions: { id: string; name: string }[];
  chosen: string[];
  onChange: (chosen: string[]) => void;
}

/** A checkbox for each division of a league. */
export const DivisionBoxes = ({ divisions, chosen, onChange }: DivisionBoxesProps) => (
  <View style={styles.boxes}>
    {divisions.map(({ id, name }) => {
      const isChosen = chosen.includes(id);
      const toggle = () => onChange(isChosen ? chosen.filter(one => one !== id) : [...chosen, id]);
      return (
        <Pressable key={id} containsButtons onPress={toggle} style={styles.box}>
          <CheckBox checked={isChosen} onPress={toggle} accessibilityLabel={name} />
          <Text numberOfLines={1} style={{ flex: 1 }}>
            {name}
          </Text>
        </Pressable>
      );
    })}
  </View>
);

const styles = StyleSheet.create({
  boxes: { flexDirection: 'row', flexWrap: 'wrap' },
  box: { flexDirection: 'row', alignItems: 'center', gap: 10, width: '50%', minHeight: 44, paddingRight: 8 },
});
