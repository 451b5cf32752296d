import { type ReactNode, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { Avatar } from '@/ui/components/media/Avatar';
import { Icon, Pressable, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { MadnessBracketDetail, MadnessMemberStanding } from './actions';
import { percentOf, readChampion } from './champion';
import { roundsOf } from './rounds';

const TEXTS = 'screens.madness.detail';
const ROW = 44;
/**
 * Twice this number of rows are rendered besides the visible ones. When the user has scrolled by this number of rows,
 * the next ones are rendered.
 */
const STEP = 20;

interface LeaderboardProps {
  vm: MadnessBracketDetail;
  isOverall: boolean;
}

/** The standings of all members. Rank and name stay in place while the other columns scroll sideways. */
export function Leaderboard({ vm, isOverall }: LeaderboardProps) {
  const [first, setFirst] = useState(0);
  const [height, setHeight] = useState(0);
  const all =
    (isOverall ? vm.networkMadnessBracketDetailOverAllMemberOutList : vm.networkMadnessBracketDetailMemberOutList) ??
    [];
  if (!all.length) return <EmptyState text={t(`${TEXTS}.Nomembershaveregistered`)} picture="people" />;

  const count = isOverall ? vm.overallSignedMemberCount : vm.signedMemberCount;
  const rows = all.slice(first, first + Math.ceil(height / ROW) + 2 * STEP);
  const room = { height: (all.length + 1) * ROW };
  const column = (key: string, width: number, header: string, cell: (row: MadnessMemberStanding) => ReactNode) => (
    <View key={key} style={{ width }}>
      <View style={styles.cell}>
        <Text xs muted numberOfLines={1}>
          {header}
        </Text>
      </View>
      <View style={{ marginTop: first * ROW }}>
        {rows.map(row => (
          // A member may take part at two schools, so the member's ID alone isn't unique.
          <View key={`${row.networkMadnessId} ${row.memberId}`} style={[styles.cell, styles.line]}>
            {cell(row)}
          </View>
        ))}
      </View>
    </View>
  );
  const figure = (value: ReactNode) => (
    <Text xs numberOfLines={1}>
      {value}
    </Text>
  );
  return (
    <View style={{ flex: 1 }} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
      <ListHeader text={`${t(`${TEXTS}.TotalMember`)} : ${count}`} />
      <ScrollView
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) =>
          setFirst(Math.max(0, (Math.floor(nativeEvent.contentOffset.y / ROW / STEP) - 1) * STEP))
        }
      >
        <View style={[styles.table, room]}>
          {column('place', 32, '#', ({ rank }) => figure(rank))}
          {column('photo', 32, '', ({ isUseAvatar, avatarName, memberPhoto }) => (
            <Avatar size={24} photo={isUseAvatar && avatarName ? null : memberPhoto} initials={avatarName} />
          ))}
          {column('name', 100, t(`${TEXTS}.Member`), ({ memberName }) => (
            <Text numberOfLines={1} style={styles.name}>
              {memberName}
            </Text>
          ))}
          {column('view', 44, '', row => (
            <Pressable
              aria-label={`${t(`${TEXTS}.ViewBracket`)}: ${row.memberName}`}
              onPress={() => openBracket(row)}
              style={styles.eye}
            >
              <Icon name="eye" style={{ fontSize: 20, color: AppColors.brand.info }} />
            </Pressable>
          ))}
          <ScrollView horizontal style={room} contentContainerStyle={room}>
            {column('champion', 90, t(`${TEXTS}.Champion`), row => (
              <ChampionName row={row} vm={vm} />
            ))}
            {column('total', 42, t(`${TEXTS}.Total`), ({ totalPoints }) => figure(totalPoints))}
            {column('progress', 60, t(`${TEXTS}.Progress`), ({ predictProgress }) =>
              figure(`${percentOf(predictProgress, Math.floor)}%`),
            )}
            {roundsOf(vm.roundCount).map(({ field, label }) => column(field, 38, label, row => figure(row[field])))}
          </ScrollView>
        </View>
      </ScrollView>
    </View>
  );
}

const openBracket = ({ networkId, networkMadnessId, memberId }: MadnessMemberStanding) =>
  NavigationService.navigateToPage(Routes.app.madness.bracket, { networkId, networkMadnessId, memberId });

/** Until the games start, members don't see the picks of others. */
function ChampionName({ row, vm }: { row: MadnessMemberStanding; vm: MadnessBracketDetail }) {
  const isOwn = row.memberId === vm.memberId;
  const { name, isOut } = readChampion(row.champion);
  const isHidden = !isOwn && !vm.isGameStarted;
  return (
    <Text xs center numberOfLines={1} style={!isHidden && isOut && { textDecorationLine: 'line-through' }}>
      {isHidden ? t(`${TEXTS}.Hidden`) : name || (isOwn && t(`${TEXTS}.NotSelected`))}
    </Text>
  );
}

const styles = StyleSheet.create({
  table: { flexDirection: 'row', backgroundColor: '#fff' },
  cell: { height: ROW, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 2 },
  line: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: '#dfe2e5' },
  name: { alignSelf: 'stretch', paddingHorizontal: 4 },
  eye: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
});
