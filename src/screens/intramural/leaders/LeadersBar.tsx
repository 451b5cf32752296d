import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Icon, Pressed, Segment, SegmentButton, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { LEADERS, LEADERS_TABS, type LeadersTab } from './kinds';

interface LeadersBarProps {
  selected: LeadersTab;
  onSelect: (tab: LeadersTab) => void;
  isFiltered: boolean;
  onFilterPress?: () => void;
}

/** The bar over the leaders: which list is shown, and its filter. */
export const LeadersBar = ({ selected, onSelect, isFiltered, onFilterPress }: LeadersBarProps) => (
  <View style={styles.bar}>
    <Segment fixedWidth grayBgSegment style={{ flexShrink: 1 }}>
      {LEADERS_TABS.map((tab, index) => (
        <SegmentButton
          key={tab}
          first={index === 0}
          last={index === LEADERS_TABS.length - 1}
          active={tab === selected}
          onPress={tab === selected ? undefined : () => onSelect(tab)}
          style={styles.button}
        >
          <Text numberOfLines={1}>{t(LEADERS[tab].text)}</Text>
        </SegmentButton>
      ))}
    </Segment>
    <Pressed style={styles.funnel} onPress={onFilterPress} aria-label={t('screens.intramural.default.Filter')}>
      <Icon name="funnel" xs muted style={isFiltered && { color: AppColors.brand.secondary }} />
    </Pressed>
  </View>
);

export const LEADERS_BAR_HEIGHT = 50;

const styles = StyleSheet.create({
  bar: {
    height: LEADERS_BAR_HEIGHT,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingLeft: 10,
    backgroundColor: AppColors.bgGreyLight,
    borderTopWidth: 1,
    borderTopColor: '#eceef0',
  },
  button: { width: 90, flexShrink: 1, paddingHorizontal: 4 },
  funnel: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
});
