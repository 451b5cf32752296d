/*
 * Draws the chosen members as a row that scrolls sideways, or a hint while there are none. It
 * holds no state: a press reports the member, who disappears when the parent passes a list without
 * that member.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Avatar } from '@/ui/components/media/Avatar';
import { Icon, Pressable, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { QuickSearchItem } from '../../shared/quickSearch/service';

interface ParticipantsProps {
  /**
   * Shown in the given order. The keys must be unique, as React tells the entries apart by them.
   */
  members: QuickSearchItem[];
  /**
   * Receives the same object that came in `members`.
   */
  onRemove: (member: QuickSearchItem) => void;
}

/** The members who are selected so far. */
export const Participants = ({ members, onRemove }: ParticipantsProps) => (
  <View style={styles.strip}>
    {members.length === 0 ? (
      <Text note center>
        {t('screens.conversation.createConversation.noParticipantSelectedMessage')}
      </Text>
    ) : (
      <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={{ gap: 10 }}>
        {members.map(member => (
          <Pressable
            key={member.key}
            onPress={() => onRemove(member)}
            aria-label={`${t('screens.conversation.list.delete')} ${member.value}`}
            style={styles.member}
          >
            <Avatar photo={member.image} size={40} />
            <Icon name="remove-circle" xs style={styles.remove} />
            <Text note numberOfLines={1}>
              {member.value}
            </Text>
          </Pressable>
        ))}
      </ScrollView>
    )}
  </View>
);

/**
 * The minimum height keeps the strip from collapsing to the one line of the hint. The remove icon
 * lies over the picture's upper right corner: a picture of 40 centred in 64 ends 12 from the right
 * edge, and the icon starts at 6. Its white background keeps it readable on a photo.
 */
const styles = StyleSheet.create({
  strip: { minHeight: 78, justifyContent: 'center', paddingHorizontal: 12, paddingBottom: 8, backgroundColor: '#fff' },
  member: { width: 64, alignItems: 'center', gap: 4, paddingTop: 4 },
  remove: {
    position: 'absolute',
    top: 0,
    right: 6,
    color: AppColors.brand.danger,
    backgroundColor: '#fff',
    borderRadius: 10,
  },
});
