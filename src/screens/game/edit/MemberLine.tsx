import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { memberName } from '@/core/utils';
import type { GameMember } from '@/offline/gameRecord';
import { Avatar } from '@/ui/components/media/Avatar';
import { Pressable, Text } from '@/ui/kit';

interface MemberLineProps {
  member: GameMember;
  /** Shows the player's jersey number, for schools that use them. */
  hasJersey?: boolean;
  onPress: () => void;
  /** A control before the player. */
  left?: ReactNode;
  /** An icon after the player. */
  right?: ReactNode;
  /** Reverses the order of the row, for the team on the right. */
  isMirrored?: boolean;
  /** Shown under the name. */
  children?: ReactNode;
}

/** A player's row in the list of a team. */
export const MemberLine = ({ member, hasJersey, onPress, left, right, isMirrored, children }: MemberLineProps) => (
  <Pressable
    containsButtons={!!left}
    onPress={onPress}
    style={[styles.line, isMirrored && { flexDirection: 'row-reverse' }]}
  >
    {left}
    <Avatar photo={member.photo} size={28} />
    <View style={{ flex: 1 }}>
      {hasJersey && <Text xs muted rightAlign={isMirrored}>{`#${member.jerseyNumber || '_'}`}</Text>}
      <Text numberOfLines={1} rightAlign={isMirrored} style={{ fontSize: 13 }}>
        <Text style={[{ fontSize: 13 }, member.shouldCrossOutName && { textDecorationLine: 'line-through' }]}>
          {member.plainName ?? memberName(member)}
        </Text>
        {member.nameSuffix}
      </Text>
      {children}
    </View>
    {right}
  </Pressable>
);

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 52, padding: 8, backgroundColor: '#fff' },
});
