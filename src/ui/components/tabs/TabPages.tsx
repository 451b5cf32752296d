import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { VisibilityScope } from '@/core/screens/visibility';
import { SchoolTabBar, type TabDescriptor } from './TabBar';

interface TabPage extends TabDescriptor {
  /** Renders the page. `open` opens another tab. */
  render: (open: (name: string) => void) => ReactNode;
}

export interface TabPagesProps {
  tabs: TabPage[];
  /** The name of the tab that is shown first. Later changes have no effect. */
  initialTab?: string;
  onOpen?: (name: string) => void;
}

/** Tabs in the school's colors. Each page is rendered when it first opens, and stays mounted behind the others. */
export function TabPages({ tabs, initialTab = tabs[0]!.name, onOpen }: TabPagesProps) {
  const [active, setActive] = useState(initialTab);
  const [visited, setVisited] = useState([initialTab]);
  const open = (name: string) => {
    setActive(name);
    if (!visited.includes(name)) setVisited([...visited, name]);
    onOpen?.(name);
  };
  return (
    <View style={styles.frame}>
      <SchoolTabBar tabs={tabs} selected={active} onSelect={open} />
      {tabs
        .filter(({ name }) => visited.includes(name))
        .map(({ name, render }) => (
          <View key={name} style={name === active ? styles.frame : styles.hidden}>
            <VisibilityScope isShown={name === active}>{render(open)}</VisibilityScope>
          </View>
        ))}
    </View>
  );
}

const styles = StyleSheet.create({ frame: { flex: 1 }, hidden: { display: 'none' } });
