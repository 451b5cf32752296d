import { createContext, type ReactNode, useContext } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Side } from '@/offline/gameRecord';
import { Input, Text, ThemeVariables } from '@/ui/kit';

interface ScoreRowProps {
  label: string;
  placeholder?: string;
  /** The texts of the first and the second team's field. */
  values?: [string, string];
  /** The background color for a team that has won or lost. */
  colorOf?: (side: Side) => string | undefined;
  onChange?: (side: Side, text: string) => void;
  onLeave?: () => void;
  /** Renders another control instead of the text field. */
  renderSide?: (side: Side, color?: string) => ReactNode;
}

/** The names of the first and of the second team. */
export const TeamNamesContext = createContext<(string | undefined)[]>([]);

/** One field for each team, with their label in between. */
export function ScoreRow({ label, placeholder, values, colorOf, onChange, onLeave, renderSide }: ScoreRowProps) {
  const names = useContext(TeamNamesContext);
  const cell = (side: Side) => {
    const color = colorOf?.(side);
    return (
      <View style={[styles.cell, { backgroundColor: color }]}>
        {renderSide?.(side, color) ?? (
          <Input
            value={values?.[side - 1] ?? ''}
            placeholder={placeholder}
            aria-label={[names[side - 1], label].join(' ')}
            {...(color ? { placeholderTextColor: 'rgba(255,255,255,.7)' } : null)}
            keyboardType="numeric"
            onChangeText={text => onChange?.(side, text)}
            onBlur={onLeave}
            style={[styles.input, { textAlign: side === 1 ? 'left' : 'right' }, color ? { color: '#fff' } : null]}
          />
        )}
      </View>
    );
  };
  return (
    <View style={styles.row}>
      {cell(1)}
      <Text muted center numberOfLines={1} style={styles.label}>
        {label}
      </Text>
      {cell(2)}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'stretch',
    borderTopWidth: 1,
    borderTopColor: ThemeVariables.listBorderColor,
  },
  cell: { flex: 1, minHeight: 48, justifyContent: 'center', paddingHorizontal: 12 },
  input: { paddingHorizontal: 0 },
  label: { width: 110, alignSelf: 'center' },
});
