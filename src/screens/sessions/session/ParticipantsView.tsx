import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { Avatar } from '@/ui/components/media/Avatar';
import { Icon, ListItem, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { MemberName, openPlayer } from '../Person';
import type { SessionArea } from '../records';
import { type MemberChanges, offerChanges } from './memberChanges';
import type { Participant, ParticipantsVm } from './records';

interface ParticipantsViewProps {
  area: SessionArea;
  viewModel: ParticipantsVm;
  /** The number of participants. */
  count: number;
  isConnected?: boolean;
  changes?: MemberChanges;
}

/** The participants and the waitlist of a session, or only the number of participants if the names are hidden. */
export function ParticipantsView({ area, viewModel, count, isConnected, changes }: ParticipantsViewProps) {
  const texts = `screens.${area}.views.sessionParticipants` as const;
  const { allowWaitlist, hideMemberName } = viewModel;
  const participants = viewModel.participants ?? [];
  const waiting = allowWaitlist ? (viewModel.waitlistMembers ?? []) : [];
  // If the names are hidden, the server sends only the number.
  const counts = hideMemberName ? count : participants.length;

  const rowsOf = (members: Participant[], isWaiting: boolean) =>
    members.map(member => (
      <ParticipantRow
        key={member.id}
        member={member}
        isEditable={!!changes}
        onPress={() =>
          changes
            ? offerChanges(area, member, { isWaiting, allowWaitlist, isConnected }, changes)
            : openPlayer(member.memberId, member.pureName)
        }
      />
    ));

  return (
    <View>
      <ListHeader text={t(`${texts}.participants`)} />
      {counts === 0 && <EmptyState picture="people" text={t(`${texts}.noMember`)} />}
      {counts > 0 && hideMemberName && (
        <>
          <Text style={styles.note}>{t(`${texts}.hideMemberNote`)}</Text>
          <EmptyState
            picture="people"
            text={t(`${texts}.someParticipants`, { counts, suffix: counts > 1 ? 's' : '' })}
          />
        </>
      )}
      {!hideMemberName && rowsOf(participants, false)}
      {!hideMemberName && waiting.length > 0 && (
        <>
          <ListHeader text={t(`${texts}.waitlist`)} />
          {rowsOf(waiting, true)}
        </>
      )}
    </View>
  );
}

interface ParticipantRowProps {
  member: Participant;
  isEditable: boolean;
  onPress: () => void;
}

const ParticipantRow = ({ member, isEditable, onPress }: ParticipantRowProps) => (
  <ListItem onPress={onPress} style={{ gap: 12 }}>
    <Avatar photo={member.photo} initials={member.avatarName} />
    <View style={{ flex: 1, gap: 3 }}>
      <MemberName member={member} />
      <Text note>{member.joinedDate}</Text>
    </View>
    <Icon name={isEditable ? 'chevron-down' : 'chevron-forward-sharp'} xs xsGrey />
  </ListItem>
);

const styles = StyleSheet.create({
  note: { padding: 12, color: AppColors.brand.info, backgroundColor: AppColors.brand.webBlueLight },
});
