import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { AdsUnit } from '@/ads/AdsUnit';
import { memberName } from '@/core/utils';
import { t } from '@/i18n';
import type { GameEditScoreVm, GameMember, Side } from '@/offline/gameRecord';
import { HeaderButton, PageHeader } from '@/ui/components/frame/PageHeader';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { Avatar } from '@/ui/components/media/Avatar';
import { Jersey } from '@/ui/components/media/Jersey';
import { Badge, Container, Content, Icon, Modal, Pressable, Text, ThemeVariables } from '@/ui/kit';

const TEXTS = 'screens.game.rosterOrder';

interface RosterOrderProps {
  game: GameEditScoreVm;
  side: Side;
  onMoveUp: (member: GameMember) => void;
  onTogglePlaying: (member: GameMember) => void;
  onClose: () => void;
}

/** Staff change the order of a team's players here, and who is on court. */
export function RosterOrder({ game, side, onMoveUp, onTogglePlaying, onClose }: RosterOrderProps) {
  const roster = game[`team${side}GameMembers`] ?? [];
  // Players without an order keep the places that they had when the dialog opened. New players come last.
  const [shown] = useState(() => roster.map(({ teamMemberId }) => teamMemberId));
  const placeOf = ({ teamMemberId }: GameMember) => shown.indexOf(teamMemberId) + 1 || roster.length;
  const members = [...roster].sort(
    (one, other) => (one.attendOrder ?? 0) - (other.attendOrder ?? 0) || placeOf(one) - placeOf(other),
  );
  return (
    <Modal visible animationType="slide" onRequestClose={onClose}>
      <Container grayBg>
        <PageHeader
          title={t(`${TEXTS}.TeamNameRosterOrder`, { name: game[`team${side}Name`] })}
          right={<HeaderButton icon="close" label={t('components.frame.close')} onPress={onClose} />}
        />
        {members.length ? (
          <Content>
            {members.map((member, index) => (
              <View key={member.teamMemberId} style={styles.row}>
                <Pressable
                  disabled={index === 0}
                  onPress={() => onMoveUp(member)}
                  aria-label={`${memberName(member)} ↑`}
                  style={styles.up}
                >
                  {index > 0 && <Icon name="arrow-up" muted />}
                </Pressable>
                <Pressable
                  disabled={!game.enableMemberPlayedTime}
                  onPress={() => onTogglePlaying(member)}
                  style={styles.member}
                >
                  {game.useJerseyNumbers && <Jersey number={member.jerseyNumber || '#'} />}
                  <Avatar photo={member.photo} />
                  <View style={{ flex: 1, gap: 2 }}>
                    <Text numberOfLines={1}>{memberName(member)}</Text>
                    <Text note>{t(`${TEXTS}.RosterOrderNum`, { num: String(member.attendOrder ?? 0) })}</Text>
                  </View>
                  {member.isMemberPlaying && (
                    <Badge warning style={{ alignSelf: 'center' }}>
                      <Text>{t(`${TEXTS}.Playing`)}</Text>
                    </Badge>
                  )}
                </Pressable>
              </View>
            ))}
          </Content>
        ) : (
          <EmptyState picture="people" text={t(`${TEXTS}.NoMembers`)} />
        )}
        <AdsUnit />
      </Container>
    </Modal>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', marginBottom: 1, backgroundColor: '#fff' },
  up: {
    width: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRightWidth: 1,
    borderRightColor: ThemeVariables.listBorderColor,
  },
  member: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 60, paddingHorizontal: 12 },
});
