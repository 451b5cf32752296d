import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useDirtyTracking } from '@/core/screens/dirtyTracking';
import { t } from '@/i18n';
import { Icon, Pressable, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';

interface RankingProps<Entry> {
  /** The most wanted first. */
  entries: Entry[];
  onChange: (entries: Entry[]) => void;
  canRemove?: boolean;
  renderName: (entry: Entry) => ReactNode;
}

export const RankRow = ({ place, children }: { place: number; children: ReactNode }) => (
  <View style={styles.row}>
    <Text muted style={styles.place}>{`#${place}`}</Text>
    {children}
  </View>
);

/** A list that the captain puts in order. */
export function Ranking<Entry>({ entries, onChange, canRemove, renderName }: RankingProps<Entry>) {
  const enter = useDirtyTracking(onChange);
  const move = (index: number, by: 1 | -1) =>
    enter(Object.assign([...entries], { [index]: entries[index + by], [index + by]: entries[index] }));
  return entries.map((entry, index) => (
    <RankRow key={index} place={index + 1}>
      <View style={styles.name}>{renderName(entry)}</View>
      <RankButton icon="arrow-up" text="moveUp" isOffered={index > 0} onPress={() => move(index, -1)} />
      <RankButton
        icon="arrow-down"
        text="moveDown"
        isOffered={index < entries.length - 1}
        onPress={() => move(index, 1)}
      />
      {canRemove && (
        <RankButton icon="close" text="remove" isOffered onPress={() => enter(entries.filter(one => one !== entry))} />
      )}
    </RankRow>
  ));
}

interface RankButtonProps {
  icon: string;
  text: 'moveUp' | 'moveDown' | 'remove';
  isOffered: boolean;
  onPress: () => void;
}

/** If a button isn't offered, an empty space replaces it, so that the buttons stay in columns. */
const RankButton = ({ icon, text, isOffered, onPress }: RankButtonProps) =>
  isOffered ? (
    <Pressable
      onPress={onPress}
      hitSlop={{ top: 6, bottom: 6, left: 3, right: 3 }}
      aria-label={t(`components.frame.${text}`)}
    >
      <View style={[styles.button, { backgroundColor: AppColors.brand[text === 'remove' ? 'danger' : 'success'] }]}>
        <Icon name={icon} white style={{ fontSize: 20 }} />
      </View>
    </Pressable>
  ) : (
    <View style={styles.button} />
  );

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 48 },
  place: { width: 30 },
  name: { flex: 1 },
  button: { width: 32, height: 32, borderRadius: 6, alignItems: 'center', justifyContent: 'center' },
});
