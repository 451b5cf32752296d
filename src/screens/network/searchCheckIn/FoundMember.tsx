import { StyleSheet, View } from 'react-native';
import { memberName } from '@/core/utils';
import { t } from '@/i18n';
import { Avatar } from '@/ui/components/media/Avatar';
import { Button, Text } from '@/ui/kit';
import type { MemberCandidate } from '../../shared/memberSearch/records';

const TEXTS = 'screens.network.searchCheckIn';

interface FoundMemberProps {
  member: MemberCandidate;
  sidAlias?: string;
  /** A check-in is running. */
  isWaiting: boolean;
  onCheckIn: () => void;
}

export const FoundMember = ({ member, sidAlias, isWaiting, onCheckIn }: FoundMemberProps) => (
  <View style={styles.row}>
    <Avatar photo={member.photo} />
    <View style={styles.who}>
      <Text>{memberName(member)}</Text>
      {member.showSid && (
        <Text xs danger style={{ lineHeight: 17 }}>
          {t(`${TEXTS}.sidNotMatch`, { sidValue: sidAlias })}
        </Text>
      )}
    </View>
    <Button small bordered success disabled={isWaiting} style={{ alignSelf: 'center' }} onPress={onCheckIn}>
      {t(`${TEXTS}.CheckIn`)}
    </Button>
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 12,
    borderBottomWidth: 1,
    borderBottomColor: '#ececec',
    backgroundColor: '#fff',
  },
  who: { flex: 1, gap: 3 },
});
