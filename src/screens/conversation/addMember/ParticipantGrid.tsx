import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Avatar } from '@/ui/components/media/Avatar';
import { Icon, Pressable, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { ConversationParticipant } from '../../shared/broadcasts';

interface ParticipantGridProps {
  participants: ConversationParticipant[];
  /** Without this, nobody can be removed. */
  onRemove?: (memberId: string) => void;
  onAdd?: () => void;
}

export const ParticipantGrid = ({ participants, onRemove, onAdd }: ParticipantGridProps) => (
  <View style={styles.grid}>
    {participants.map(({ memberId, memberName, memberIcon }) => (
      <View key={memberId} style={styles.cell}>
        <Avatar photo={memberIcon?.memberLogo} size={45} />
        <Text note center numberOfLines={1}>
          {memberName}
        </Text>
        {onRemove && (
          <Pressable
            onPress={() => onRemove(memberId)}
            aria-label={`${t('screens.conversation.chat.delete')} ${memberName}`}
            style={styles.remove}
          >
            <Icon name="remove-circle" xs style={styles.minus} />
          </Pressable>
        )}
      </View>
    ))}
    {onAdd && (
      <View style={styles.cell}>
        <Pressable onPress={onAdd} aria-label={t('screens.discover.searchmember.searchmember')} style={styles.add}>
          <Icon name="add" muted />
        </Pressable>
      </View>
    )}
  </View>
);

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', paddingVertical: 8, paddingHorizontal: 6, backgroundColor: '#fff' },
  cell: { width: '20%', minWidth: 66, alignItems: 'center', gap: 4, paddingHorizontal: 4, paddingVertical: 8 },
  remove: { position: 'absolute', top: 0, right: 0, width: 32, height: 32, alignItems: 'center' },
  minus: { color: AppColors.brand.danger, backgroundColor: '#fff', borderRadius: 10, marginTop: 2 },
  add: {
    width: 45,
    height: 45,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '#c3c8cc',
    borderRadius: 6,
  },
});
