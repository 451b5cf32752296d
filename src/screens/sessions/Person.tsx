import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { MemberPicture } from '@/images/MemberPicture';
import { Text, Thumbnail } from '@/ui/kit';
import { AppStyles } from '@/ui/styles';

export const openPlayer = (memberId: string, memberName: string) =>
  NavigationService.navigateToPage(Routes.app.main.player, { memberId, memberName });

/** A member's photo, else the initials, else a stand-in. */
export function Avatar({ photo, initials }: { photo?: string | null; initials?: string | null }) {
  if (photo) return <Thumbnail source={photo} style={AppStyles.smallAvatar} />;
  if (!initials) return <MemberPicture size={32} />;
  return (
    <View style={[AppStyles.smallAvatarBorder, AppStyles.centerAligned]}>
      <Text white>{initials}</Text>
    </View>
  );
}

interface FactProps {
  label: string;
  numberOfLines?: number;
  children: ReactNode;
}

/** A value under its name. */
export const Fact = ({ label, numberOfLines, children }: FactProps) => (
  <View style={styles.fact}>
    <Text note>{label}</Text>
    <Text numberOfLines={numberOfLines}>{children}</Text>
  </View>
);

const styles = StyleSheet.create({ fact: { flex: 1, gap: 3 } });
