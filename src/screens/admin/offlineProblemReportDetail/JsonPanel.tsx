import { StyleSheet } from 'react-native';
import { Panel } from '@/ui/components/drawer/Panel';
import { Icon, Pressable, Text } from '@/ui/kit';

interface JsonPanelProps {
  title: string;
  /** A text is shown as it is, anything else as JSON. */
  value: unknown;
  defaultExpanded?: boolean;
}

/** Shows a request or a reply. A tap on the title opens and closes the panel. */
export const JsonPanel = ({ title, value, defaultExpanded = false }: JsonPanelProps) => (
  <Panel
    defaultExpanded={defaultExpanded}
    panelHead={(panel, isOpen) => (
      <Pressable onPress={panel.toggle} aria-expanded={isOpen} style={styles.head}>
        <Text xs strong>
          {title}
        </Text>
        <Icon name={isOpen ? 'chevron-up' : 'chevron-down'} xxs muted />
      </Pressable>
    )}
  >
    <Text selectable style={styles.json}>
      {typeof value === 'string' ? value : (JSON.stringify(value ?? undefined, null, 2) ?? '')}
    </Text>
  </Panel>
);

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 36 },
  json: { padding: 8, borderRadius: 6, fontSize: 12, lineHeight: 17, backgroundColor: '#f1f3f4' },
});
