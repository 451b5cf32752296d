import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Text } from '@/ui/kit';
import type { PlayerInfoVm } from '../shared/member/records';

const FIELDS = [
  ['name', 'playerName'],
  ['age', 'age'],
  ['birthDate', 'birthDate'],
  ['status', 'status'],
  ['grad', 'grad'],
  ['email', 'email'],
  ['cellPhone', 'cellPhone'],
  ['memberSince', 'memberSince'],
  ['lastLogonDate', 'lastLogonDate'],
] as const;

/** The member's details, as far as the server sends them. */
export function PlayerInfo({ playerInfoVm }: PlayerInfoVm) {
  const info = playerInfoVm?.playerInfo;
  if (!info) return null;
  return (
    <View style={styles.card}>
      {FIELDS.map(([name, field]) => (
        <View key={name} style={styles.row}>
          <Text muted style={styles.cell}>{`${t(`screens.member.views.playerInfo.${name}`)} :`}</Text>
          <Text selectable style={styles.cell}>
            {info[field]}
          </Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { margin: 10, paddingHorizontal: 14, paddingVertical: 6, borderRadius: 8, backgroundColor: '#fff' },
  row: { flexDirection: 'row', gap: 10, paddingVertical: 9 },
  cell: { flex: 1 },
});
