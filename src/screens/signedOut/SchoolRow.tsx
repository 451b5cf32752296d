import { NavigationService } from '@/core/navigation/NavigationService';
import { type RouteName, Routes } from '@/core/navigation/Routes';
import { Icon, Pressable, Text } from '@/ui/kit';
import { ROW_COLOR, SIGNED_OUT_COLOR } from './SignedOutFrame';
import type { NetworkItem } from './schools';

interface SchoolRowProps {
  school: NetworkItem;
  /** The page that contains the row. It gets the school that the user chooses. */
  page: RouteName;
}

/** Shows the chosen school. A tap opens the list of schools. */
export const SchoolRow = ({ school, page }: SchoolRowProps) => (
  <Pressable
    onPress={() =>
      NavigationService.navigateToPage(Routes.app.networkSelector, { sourceRouteName: page, selectedItem: school })
    }
    style={{
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      minHeight: 48,
      paddingHorizontal: 12,
      marginBottom: 10,
      borderRadius: 8,
      backgroundColor: ROW_COLOR,
    }}
  >
    <Icon name="search" xs style={{ color: SIGNED_OUT_COLOR }} />
    <Text numberOfLines={1} style={{ flex: 1, color: SIGNED_OUT_COLOR }}>
      {school.name}
    </Text>
    <Icon name="chevron-forward" xs style={{ color: SIGNED_OUT_COLOR }} />
  </Pressable>
);
