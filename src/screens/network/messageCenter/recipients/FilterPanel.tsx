import { View } from 'react-native';
import { t } from '@/i18n';
import { Picker } from '@/ui/components/picker/Picker';
import { DateRange } from './DateRange';
import { FilterRow } from './FilterRow';
import { DATE_REFINE, type FilterTab, type Level, refinesToAdd, type TabName } from './filterTab';
import type { FilterOption, TabVm } from './records';

interface FilterPanelProps {
  name: TabName;
  tab: FilterTab;
  /** The server's description of the tab. */
  vm?: TabVm;
  onChoose: (level: Level, option: FilterOption) => void;
  onChange: (change: Partial<FilterTab>) => void;
}

const TEAM_LEVELS: Level[] = ['category', 'season', 'sport', 'league', 'division'];
const CLASS_LEVELS: Level[] = ['class', 'session', 'waitList'];

/** The filters of a tab: first the tab's own, then those that the user has added. */
export function FilterPanel({ name, tab, vm, onChoose, onChange }: FilterPanelProps) {
  const { dropdowns, values, refineDropdowns, refineValues, added, start, end } = tab;
  const isAboutTeams = name === 'all' || name === 'team';
  const toAdd = refinesToAdd(name, tab);
  const remove = (refine: number) => onChange({ added: added.filter(one => one !== refine) });
  const renderLevel = (level: Level) => (
    <FilterRow
      key={level}
      dropdown={dropdowns[level]}
      value={values[level]}
      onChange={option => onChoose(level, option)}
    />
  );
  return (
    <View>
      {(isAboutTeams ? TEAM_LEVELS : CLASS_LEVELS).filter(level => dropdowns[level]?.showMe).map(renderLevel)}
      {added.map(refine =>
        refine === DATE_REFINE[name] ? (
          <View key={refine}>
            <DateRange
              label={vm?.gameDateLabelText}
              toText={vm?.gameDateLabelToText}
              start={start}
              end={end}
              withTime={isAboutTeams}
              onChange={onChange}
              onRemove={() => remove(refine)}
            />
            {isAboutTeams && (['facility', 'surface'] as const).map(renderLevel)}
          </View>
        ) : (
          <FilterRow
            key={refine}
            dropdown={refineDropdowns[refine]}
            value={refineValues[refine]}
            onChange={option => onChange({ refineValues: { ...refineValues, [refine]: option } })}
            onRemove={() => remove(refine)}
          />
        ),
      )}
      {toAdd.length > 0 && (
        <View style={{ paddingHorizontal: 12, backgroundColor: '#fff' }}>
          <Picker
            iosHeader={t('screens.network.messageCenter.Addfilter')}
            onValueChange={refine => onChange({ added: [...added, refine] })}
          >
            {toAdd.map(({ id, name: text }) => (
              <Picker.Item key={id} label={text} value={Number(id)} />
            ))}
          </Picker>
        </View>
      )}
    </View>
  );
}
