import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { Text } from '@/ui/kit';

export const openPlayer = (memberId: string, memberName: string) =>
  NavigationService.navigateToPage(Routes.app.main.player, { memberId, memberName });

interface MemberNameProps {
  member: { pureName: string; nameSuffix?: string; shouldCrossOutName?: boolean };
}

/** A participant's name, with a suffix such as "(Suspended)". The server decides whether it is crossed out. */
export const MemberName = ({ member: { pureName, nameSuffix, shouldCrossOutName } }: MemberNameProps) => (
  <Text>
    <Text style={shouldCrossOutName && { textDecorationLine: 'line-through' }}>{pureName}</Text>
    {nameSuffix}
  </Text>
);

interface SessionFactProps {
  label: string;
  numberOfLines?: number;
  children: ReactNode;
}

/** A value below its label. */
export const SessionFact = ({ label, numberOfLines, children }: SessionFactProps) => (
  <View style={styles.fact}>
    <Text note>{label}</Text>
    <Text numberOfLines={numberOfLines}>{children}</Text>
  </View>
);

const styles = StyleSheet.create({ fact: { flex: 1, gap: 3 } });
