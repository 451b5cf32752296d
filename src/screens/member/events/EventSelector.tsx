import { StatusBar, StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { DropDown } from '@/ui/components/inputs/DropDown';
import { Text, Thumbnail } from '@/ui/kit';
import { AppColors, AppSizes } from '@/ui/styles';
import { type EventSelectorEntry, EventSelectorType } from './actions';

interface EventSelectorProps {
  entries: EventSelectorEntry[];
  selected: EventSelectorEntry;
  onSelect: (entry: EventSelectorEntry) => void;
}

const keyOf = ({ type, id = '' }: EventSelectorEntry) => `${type}-${id}`;

/** Narrows the calendar to one school or team. */
export function EventSelector({ entries, selected, onSelect }: EventSelectorProps) {
  const items = entries.map(entry => ({
    id: keyOf(entry),
    name: entry.type === EventSelectorType.ALL ? t('screens.member.games.ViewAll') : (entry.name ?? ''),
    entry,
  }));
  return (
    <DropDown
      onDark
      items={items}
      value={keyOf(selected)}
      onChange={({ entry }) => onSelect(entry)}
      renderItem={({ entry, name }, isSelected) => <Row entry={entry} name={name} isSelected={isSelected} />}
      style={styles.field}
      listStyle={styles.list}
    />
  );
}

function Row({ entry, name, isSelected }: { entry: EventSelectorEntry; name: string; isSelected?: boolean }) {
  const { type, logo, leagueName, sportName, schoolName } = entry;
  const background = isSelected && { backgroundColor: AppColors.brand.webBlue };
  if (type === EventSelectorType.ALL) {
    return (
      <View style={[styles.row, styles.all, background]}>
        <Text white={isSelected}>{name}</Text>
      </View>
    );
  }
  const note =
    type === EventSelectorType.SCHOOL
      ? t('screens.member.games.Network')
      : [leagueName, sportName, schoolName].join('/');
  return (
    <View style={[styles.row, background]}>
      <Thumbnail source={logo} style={styles.logo} />
      <View style={{ flex: 1 }}>
        <Text numberOfLines={1} white={isSelected}>
          {name}
        </Text>
        <Text xs muted={!isSelected} white={isSelected} numberOfLines={1}>
          {note}
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  field: { width: '100%', borderWidth: 0 },
  list: {
    left: 20,
    width: AppSizes.screen.width - 40,
    // The list allows for Android's status bar, which the field's place in the page contains already.
    marginTop: -(StatusBar.currentHeight ?? 0),
    borderRadius: 8,
    overflow: 'hidden',
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, height: 60, paddingHorizontal: 12 },
  all: { justifyContent: 'center' },
  logo: { width: 34, height: 34, borderRadius: 17 },
});
