/*
 * Translates between tab keys and the positions that SubTabBar works with. Both directions go
 * through LEADERS_TABS, so the order shown and the order looked up can't drift apart. The
 * selection and the filter state belong to the parent.
 */
import { t } from '@/i18n';
import { SubTabBar } from '@/ui/components/tabs/SubTabBar';
import { Icon, Pressable } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { LEADERS, LEADERS_TABS, type LeadersTab } from './kinds';

interface LeadersBarProps {
  selected: LeadersTab;
  onSelect: (tab: LeadersTab) => void;
  /**
   * Colors the funnel only; the list itself is filtered elsewhere.
   */
  isFiltered: boolean;
  onFilterPress?: () => void;
}

/** The bar above the leaders. It selects one of the three lists, and opens the filter. */
export const LeadersBar = ({ selected, onSelect, isFiltered, onFilterPress }: LeadersBarProps) => (
  <SubTabBar
    tabs={LEADERS_TABS.map(tab => ({ name: tab, text: t(LEADERS[tab].text) }))}
    active={LEADERS_TABS.indexOf(selected)}
    onSelect={index => onSelect(LEADERS_TABS[index]!)}
    end={
      <Pressable style={funnel} onPress={onFilterPress} aria-label={t('screens.intramural.default.Filter')}>
        <Icon name="funnel" xs muted style={isFiltered && { color: AppColors.brand.secondary }} />
      </Pressable>
    }
  />
);

const funnel = { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' } as const;
