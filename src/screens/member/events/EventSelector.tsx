import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { Icon, Pressable, Text, Thumbnail, Title, WithoutInheritedRules } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { type EventSelectorEntry, EventSelectorType } from './actions';

interface EventSelectorProps {
  entries: EventSelectorEntry[];
  selected: EventSelectorEntry;
  onSelect: (entry: EventSelectorEntry) => void;
}

export const isSame = (one: EventSelectorEntry, other: EventSelectorEntry) =>
  one.type === other.type && (one.id ?? '') === (other.id ?? '');
const nameOf = ({ type, name }: EventSelectorEntry) =>
  type === EventSelectorType.ALL ? t('screens.member.games.ViewAll') : (name ?? '');

/** Narrows the calendar to one school or team. */
export function EventSelector({ entries, selected, onSelect }: EventSelectorProps) {
  const [isOpen, setOpen] = useState(false);
  const close = () => setOpen(false);
  const choose = (entry: EventSelectorEntry) => {
    close();
    onSelect(entry);
  };
  return (
    <>
      <Pressable
        role="combobox"
        aria-label={`${t('screens.member.games.Events')} ${nameOf(selected)}`}
        aria-expanded={isOpen}
        onPress={() => setOpen(true)}
        style={styles.field}
      >
        <Title numberOfLines={1} style={{ flexShrink: 1 }}>
          {nameOf(selected)}
        </Title>
        <Icon name="chevron-down" white xs />
      </Pressable>
      <Dialog visible={isOpen} closeWhenTapOutside tapOutsideCloseCallBack={close}>
        <WithoutInheritedRules>
          <ScrollView>
            {entries.map(entry => {
              const isSelected = isSame(entry, selected);
              return (
                <Pressable
                  key={`${entry.type}-${entry.id}`}
                  role="option"
                  aria-selected={isSelected}
                  onPress={() => choose(entry)}
                  style={[styles.row, isSelected && { backgroundColor: AppColors.brand.webBlue }]}
                >
                  <Entry entry={entry} isSelected={isSelected} />
                </Pressable>
              );
            })}
          </ScrollView>
        </WithoutInheritedRules>
      </Dialog>
    </>
  );
}

function Entry({ entry, isSelected }: { entry: EventSelectorEntry; isSelected: boolean }) {
  const { type, logo, leagueName, sportName, schoolName } = entry;
  if (type === EventSelectorType.ALL) {
    return (
      <Text center style={{ flex: 1 }}>
        {nameOf(entry)}
      </Text>
    );
  }
  const note =
    type === EventSelectorType.SCHOOL
      ? t('screens.member.games.Network')
      : [leagueName, sportName, schoolName].join('/');
  return (
    <>
      <Thumbnail source={logo} style={styles.logo} />
      <View style={{ flex: 1 }}>
        <Text numberOfLines={1}>{nameOf(entry)}</Text>
        <Text xs muted={!isSelected} numberOfLines={1}>
          {note}
        </Text>
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  field: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6, height: 44, maxWidth: '100%' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, height: 60, paddingHorizontal: 12 },
  logo: { width: 34, height: 34, borderRadius: 17 },
});
