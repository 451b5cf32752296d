import { Component, type ReactNode } from 'react';
import { Animated, type LayoutChangeEvent, Platform, type ScrollViewInstance, StyleSheet, View } from 'react-native';
import { AppColors, AppSizes } from '@/ui/styles';
import { PullToRefresh } from '../lists/PullToRefresh';
import { CollapsedHeader, OpenHeader } from './CollapsingHeader';
import type { SmartViewProps } from './SmartView';
import { StuckBand } from './StuckBand';
import { sortSections, stuckCount, visibleGroups } from './sections';
import { TAB_BAR_HEIGHT, TabBar, type TabDescriptor } from './TabBar';

export interface ParentTab extends TabDescriptor {
  children?: TabDescriptor[];
  /** The index of the child that is shown first, as a string. */
  initChildrenIndex?: string;
}

type Shared = Omit<SmartViewProps, 'tabs' | 'headerScrollEnabled' | 'renderCustomBar' | 'children'>;
export interface SmartTabViewProps extends Shared {
  tabs?: readonly ParentTab[];
  /** The tab that is shown first: a name, or "tab@child". Later changes have no effect unless the tabs change too. */
  selectedTab?: string;
  renderTabContent?: (key: string) => ReactNode;
  onEndReached?: () => void;
  renderCustomBar?: (children: TabDescriptor[], active: number, goTo: (index: number) => void) => ReactNode;
}

interface State {
  active: string;
  /** The tabs that have been opened. They stay mounted while another one is shown. */
  visited: string[];
  viewHeight: number;
  stuck: number;
  refreshing: boolean;
}

const END = 60;
const END_PAUSE = 2000;
/** A tab that opens for the first time is scrolled this far past the pinned bars. */
const PAST_BARS = 5;
const rootOf = (key: string) => key.split('@')[0]!;

/** The frame of a page with tabs and child tabs. Header and bars scroll with the content until they are pinned. */
export class SmartTabView extends Component<SmartTabViewProps, State> {
  private readonly scrollY = new Animated.Value(0);
  private readonly scroll = { current: null as ScrollViewInstance | null };
  private offset = 0;
  private readonly offsets = new Map<string, number>();
  /** The child that was last open in each tab. */
  private readonly children = new Map<string, string>();
  private lastEnd = 0;

  state: State = {
    active: this.firstKey(),
    visited: [this.firstKey()],
    viewHeight: AppSizes.screen.height,
    stuck: 0,
    refreshing: false,
  };

  private get stickyHeight() {
    return this.props.renderStickyHeader ? (this.props.stickyHeaderHeight ?? 0) : 0;
  }
  private get maxCollapse() {
    return this.props.collapsableHeaderHeight - this.stickyHeight;
  }
  private get root() {
    return this.props.tabs?.find(({ name }) => name === rootOf(this.state.active));
  }
  private get childBarHeight() {
    return this.root?.children?.length ? this.props.customBarHeight || TAB_BAR_HEIGHT : 0;
  }

  private firstKey(): string {
    const { tabs = [], selectedTab = '' } = this.props;
    const root = tabs.find(({ name }) => name === rootOf(selectedTab)) ?? tabs[0];
    return selectedTab.includes('@') && root?.name === rootOf(selectedTab) ? selectedTab : this.keyOf(root);
  }

  private keyOf(tab?: ParentTab): string {
    if (!tab?.children?.length) return tab?.name ?? '';
    const child = tab.children[Number(tab.initChildrenIndex) || 0] ?? tab.children[0]!;
    return this.children.get(tab.name) ?? `${tab.name}@${child.name}`;
  }

  componentDidUpdate(before: SmartTabViewProps) {
    const names = ({ tabs = [] }: SmartTabViewProps) => JSON.stringify(tabs.map(tab => [tab.name, tab.children]));
    if (names(before) !== names(this.props)) {
      this.children.clear();
      this.offsets.clear();
      const active = this.firstKey();
      this.setState({ active, visited: [active] }, this.restoreOffset);
    } else if (before.sections !== this.props.sections) this.updateSections();
  }

  private goTo = (key: string) => {
    const { active, visited } = this.state;
    if (this.props.onSelectTab?.(key) === false || key === active) return;
    this.offsets.set(active, this.offset);
    this.lastEnd = 0;
    if (key.includes('@')) this.children.set(rootOf(key), key);
    this.setState({ active: key, visited: [...new Set([...visited, key])] }, () =>
      this.restoreOffset(rootOf(key) === rootOf(active) ? 0 : PAST_BARS),
    );
  };

  private goToPage = (name: string) => {
    const isActive = name === rootOf(this.state.active);
    this.goTo(isActive ? this.state.active : this.keyOf(this.props.tabs?.find(tab => tab.name === name)));
  };
  private subGoToPage = (name: string) => this.goTo(`${rootOf(this.state.active)}@${name}`);

  /** If the header is collapsed, scrolls to where the tab was left. Otherwise the scroll position stays. */
  private restoreOffset = (pastBars = 0) => {
    const max = this.maxCollapse;
    if (this.offset >= max) {
      const remembered = this.offsets.get(this.state.active) ?? 0;
      const first = this.offset > max ? max + pastBars : max;
      this.offset = remembered >= max ? remembered : first;
      this.scroll.current?.scrollTo({ y: this.offset, animated: false });
    }
    this.updateSections();
  };

  private handleScroll = ({ nativeEvent }: { nativeEvent: any }) => {
    const { contentOffset, layoutMeasurement, contentSize } = nativeEvent;
    this.offset = contentOffset.y;
    this.updateSections();
    const isAtEnd = layoutMeasurement.height + contentOffset.y >= contentSize.height - END;
    if (!isAtEnd || !this.props.onEndReached || Date.now() - this.lastEnd < END_PAUSE) return;
    this.lastEnd = Date.now();
    this.props.onEndReached();
  };

  private updateSections() {
    const shift = Math.min(this.offset, this.maxCollapse);
    const stuck = stuckCount(sortSections(this.props.sections), this.offset, shift);
    if (stuck !== this.state.stuck) this.setState({ stuck });
  }

  private handleLayout = ({ nativeEvent }: LayoutChangeEvent) => {
    const { height } = nativeEvent.layout;
    if (height !== this.state.viewHeight) this.setState({ viewHeight: height });
  };

  private refresh = () => {
    this.setState({ refreshing: true });
    this.props.onRefresh?.(() => this.setState({ refreshing: false }));
  };

  /** Keeps the bars visible. Browsers do this by CSS, because a script would lag behind their scrolling. */
  private pinnedAfter(offset: number): object {
    if (Platform.OS === 'web') return { position: 'sticky', top: -offset };
    const translateY = this.scrollY.interpolate({
      inputRange: [0, offset, offset + 1],
      outputRange: [0, 0, 1],
      extrapolateLeft: 'clamp',
    });
    return { transform: [{ translateY }] };
  }

  private renderBars() {
    const { tabs = [], tabSelectedColor = '#c8e0fa', renderCustomBar } = this.props;
    const { active } = this.state;
    const children = this.root?.children ?? [];
    const child = active.split('@')[1];
    const goToChild = (index: number) => children[index] && this.subGoToPage(children[index].name);
    return (
      <>
        {tabs.length > 0 && (
          <TabBar tabs={tabs} selected={rootOf(active)} selectedColor={tabSelectedColor} onSelect={this.goToPage} />
        )}
        {children.length > 0 &&
          (renderCustomBar?.(
            children,
            children.findIndex(({ name }) => name === child),
            goToChild,
          ) ?? (
            <TabBar
              tabs={children}
              selected={child}
              selectedColor={tabSelectedColor}
              onSelect={this.subGoToPage}
              height={this.childBarHeight}
              backgroundColor={AppColors.bgGreyLight}
            />
          ))}
      </>
    );
  }

  render() {
    const { renderFixedHeader, contentBackgroundColor = '#fff', renderTabContent } = this.props;
    const { sections, renderSection, onRefresh } = this.props;
    const { active, visited, viewHeight, stuck, refreshing } = this.state;
    const max = Math.max(this.maxCollapse, 1);
    const barsHeight = (this.props.tabs?.length ? TAB_BAR_HEIGHT : 0) + this.childBarHeight;
    const header = { frame: this.props, collapse: this.scrollY, max };

    return (
      <View style={styles.frame} onLayout={this.handleLayout}>
        {/* Comes first for screen readers. `zIndex` keeps it above what follows. */}
        <View pointerEvents="box-none" style={[styles.pinned, { zIndex: 2 }]}>
          {renderFixedHeader?.()}
        </View>
        <PullToRefresh refreshing={refreshing} onRefresh={onRefresh && this.refresh}>
          {refreshControl => (
            <Animated.ScrollView
              style={styles.scroll}
              ref={(view: any) => {
                this.scroll.current = view;
              }}
              scrollEventThrottle={16}
              refreshControl={refreshControl}
              keyboardShouldPersistTaps="handled"
              automaticallyAdjustKeyboardInsets
              onScroll={Animated.event([{ nativeEvent: { contentOffset: { y: this.scrollY } } }], {
                listener: this.handleScroll,
                useNativeDriver: Platform.OS !== 'web',
              })}
            >
              <Animated.View style={[styles.above, this.pinnedAfter(max)]}>
                <OpenHeader {...header} />
                {this.renderBars()}
                <View style={styles.under}>
                  <StuckBand
                    groups={visibleGroups(sortSections(sections), stuck)}
                    renderSection={renderSection}
                    scrollY={this.scrollY}
                    headerShift={Math.min(this.offset, this.maxCollapse)}
                  />
                </View>
              </Animated.View>
              <View
                style={{
                  minHeight: viewHeight - this.stickyHeight - barsHeight,
                  backgroundColor: contentBackgroundColor,
                }}
              >
                {visited.map(key => (
                  <View key={key} style={key !== active && styles.hidden}>
                    {renderTabContent?.(key)}
                  </View>
                ))}
              </View>
            </Animated.ScrollView>
          )}
        </PullToRefresh>
        <CollapsedHeader {...header} pointerEvents="box-none" />
      </View>
    );
  }
}

const styles = StyleSheet.create({
  // Otherwise browsers scroll by themselves when a tab's content arrives.
  scroll: { overflowAnchor: 'none' } as object,
  frame: { flex: 1 },
  hidden: { display: 'none' },
  above: { zIndex: 1 },
  under: { position: 'absolute', top: '100%', left: 0, right: 0 },
  pinned: { position: 'absolute', top: 0, left: 0, right: 0 },
});
