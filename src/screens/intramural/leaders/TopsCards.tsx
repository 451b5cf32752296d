/*
 * Turns prepared cards into pressable headers and leader rows. A header passes the card's sort to
 * the parent, which decides how to show the complete list; a leader row navigates directly. Titles
 * serve as React keys for the cards and IDs for the rows, so titles must be unique in a list and
 * IDs within a card.
 */
import { StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { Pressable, Text, ThemeVariables, Thumbnail } from '@/ui/kit';
import { AppStyles } from '@/ui/styles';
import type { LeadersKind } from './kinds';
import type { Leader, LeadersCard } from './records';

interface TopsCardsProps {
  cards: LeadersCard[];
  kind: LeadersKind;
  /**
   * Receives undefined for a card without a sort order, as the team cards are.
   */
  onShowCompletenessPress: (sort?: string) => void;
}

/** A card for each statistic, with the best members or teams. Its title opens the complete list. */
export const TopsCards = ({ cards, kind, onShowCompletenessPress }: TopsCardsProps) =>
  cards.map(({ title, sort, leaders }) => (
    <View key={title} style={styles.card}>
      <Pressable style={styles.header} onPress={() => onShowCompletenessPress(sort)}>
        <Text lg numberOfLines={1} style={styles.name}>
          {title}
        </Text>
        <Text muted>{t(kind.completeListText)}</Text>
      </Pressable>
      {leaders.map(leader => (
        <View key={leader.id} style={styles.row}>
          <Pressable style={styles.leader} onPress={() => open(leader, kind)}>
            <Thumbnail source={leader.picture} style={AppStyles.smallAvatarBorder} />
            <Text numberOfLines={1} style={styles.name}>
              {leader.name}
            </Text>
          </Pressable>
          <Text>{leader.value}</Text>
        </View>
      ))}
    </View>
  ));

/**
 * The kind decides the destination, because a Leader doesn't tell whether its ID belongs to a team
 * or a member. The player page also takes the name.
 */
const open = ({ id, name }: Leader, { opensTeams }: LeadersKind) =>
  opensTeams
    ? NavigationService.navigateToPage(Routes.app.team.self, { id })
    : NavigationService.navigateToPage(Routes.app.main.player, { memberId: id, memberName: name });

/**
 * `name` is shared by card titles and leader names. Its flex takes the free width, which keeps the
 * text after it at the right edge and lets long names be cut to one line.
 */
const styles = StyleSheet.create({
  card: { backgroundColor: '#fff', marginVertical: 5, paddingHorizontal: 12, paddingBottom: 6 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 44,
    borderBottomWidth: 1,
    borderBottomColor: ThemeVariables.listBorderColor,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  leader: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 44 },
  name: { flex: 1 },
});
