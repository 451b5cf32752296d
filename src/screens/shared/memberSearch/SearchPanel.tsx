import { useRef } from 'react';
import { StyleSheet, type TextInputInstance } from 'react-native';
import { t } from '@/i18n';
import { Panel } from '@/ui/components/drawer/Panel';
import { PickerRow } from '@/ui/components/inputs/PickerRow';
import { TextRow } from '@/ui/components/inputs/TextRow';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Icon, Pressable, Text } from '@/ui/kit';
import { SearchBy, type SearchCriteria, type SearchTexts } from './records';

const TITLES = {
  [SearchBy.Name]: 'searchByName',
  [SearchBy.StudentId]: 'searchById',
  [SearchBy.Email]: 'searchByEmail',
} as const;

interface SearchPanelProps {
  texts: SearchTexts;
  sidAlias: string;
  criteria: SearchCriteria;
  isSearching?: boolean;
  onChange: (change: Partial<SearchCriteria>) => void;
  onSearch: () => void;
}

/** The fields for one kind of search. A tap on the title hides them. */
export function SearchPanel({ texts, sidAlias, criteria, isSearching, onChange, onSearch }: SearchPanelProps) {
  const { searchBy, firstName, lastName, gender, sid, email } = criteria;
  const lastNameInput = useRef<TextInputInstance>(null);
  return (
    <Panel
      key={searchBy}
      style={styles.panel}
      panelHead={(panel, isOpen) => (
        <Pressable onPress={panel.toggle} aria-expanded={isOpen} style={styles.head}>
          <Text note style={{ flex: 1 }}>
            {t(`${texts}.${TITLES[searchBy as keyof typeof TITLES]}`)}
          </Text>
          <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} xs muted />
        </Pressable>
      )}
    >
      {searchBy === SearchBy.StudentId && (
        <TextRow
          placeholder={sidAlias}
          accessibilityLabel={sidAlias}
          value={sid}
          keyboardType="ascii-capable"
          returnKeyType="search"
          onChangeText={text => onChange({ sid: text })}
          onSubmitEditing={onSearch}
        />
      )}
      {searchBy === SearchBy.Name && (
        <>
          <TextRow
            label={t(`${texts}.firstName`)}
            value={firstName}
            returnKeyType="next"
            submitBehavior="submit"
            onChangeText={text => onChange({ firstName: text })}
            onSubmitEditing={() => lastNameInput.current?.focus()}
          />
          <TextRow
            ref={lastNameInput}
            label={t(`${texts}.lastName`)}
            value={lastName}
            returnKeyType="search"
            onChangeText={text => onChange({ lastName: text })}
            onSubmitEditing={onSearch}
          />
          <PickerRow
            label={t(`${texts}.gender`)}
            value={gender}
            isPreset
            options={(['all', 'male', 'female'] as const).map((name, at) => ({
              label: t(`${texts}.${name}`),
              value: at - 1,
            }))}
            onChange={value => onChange({ gender: value ?? -1 })}
          />
        </>
      )}
      {searchBy === SearchBy.Email && (
        <TextRow
          placeholder={t(`${texts}.email`)}
          accessibilityLabel={t(`${texts}.email`)}
          value={email}
          keyboardType="email-address"
          returnKeyType="search"
          onChangeText={text => onChange({ email: text })}
          onSubmitEditing={onSearch}
        />
      )}
      <LoadingButton full primary isLoading={isSearching} onPress={onSearch} style={styles.button}>
        <Icon name="search" xs />
        <Text>{t(`${texts}.startSearch`)}</Text>
      </LoadingButton>
    </Panel>
  );
}

const styles = StyleSheet.create({
  panel: { paddingHorizontal: 14, paddingBottom: 6, backgroundColor: '#fff' },
  head: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  button: { marginVertical: 8, gap: 6 },
});
