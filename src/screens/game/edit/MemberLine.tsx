import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { memberName } from '@/core/utils';
import type { GameMember } from '@/offline/gameRecord';
import { Avatar } from '@/ui/components/media/Avatar';
import { Pressable, Text } from '@/ui/kit';

interface MemberLineProps {
  member: GameMember;
  /** Shown where the school uses jersey numbers. */
  hasJersey?: boolean;
  onPress: () => void;
  /** A sign or a control at the start and at the end. */
  left?: ReactNode;
  right?: ReactNode;
  /** All of it stands the other way round. */
  isMirrored?: boolean;
  /** Under the name. */
  children?: ReactNode;
}

/** A player among the team's others. */
export const MemberLine = ({ member, hasJersey, onPress, left, right, isMirrored, children }: MemberLineProps) => (
  <Pressable
    containsButtons={!!left || !!right}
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
