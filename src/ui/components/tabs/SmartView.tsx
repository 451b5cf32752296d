import { Component, type ReactNode } from 'react';
import {
  Animated,
  type LayoutChangeEvent,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  PanResponder,
  ScrollView,
  type ScrollViewInstance,
  StyleSheet,
  View,
} from 'react-native';
import { AppSizes } from '@/ui/styles';
import { PullToRefresh } from '../lists/PullToRefresh';
import { WasOpenContext } from '../lists/useDeferredRows';
import { CollapsedHeader, OpenHeader } from './CollapsingHeader';
import { StuckBand } from './StuckBand';
import { inOrder, type StickySection, stuckCount, visibleGroups } from './sections';
import { TAB_BAR_HEIGHT, TabBar, type TabDescriptor } from './TabBar';

export interface SmartViewProps {
  /** The height of the collapsing header, without the bars under it. */
  collapsableHeaderHeight: number;
  /** What stays in sight of the collapsed header. */
  stickyHeaderHeight?: number;
  renderStickyHeader?: () => ReactNode;
  renderCollapsableHeader?: () => ReactNode;
  renderHeaderBackground?: () => ReactNode;
  /** Stands above everything: the menu or back button, and the page's own. */
  renderFixedHeader?: () => ReactNode;
  renderCustomBar?: () => ReactNode;
  customBarHeight?: number;
  tabs?: readonly TabDescriptor[];
  selectedTab?: string;
  /** Names what the tab shows, where that changes: each thing keeps a place of its own. */
  shown?: string;
  tabSelectedColor?: string;
  /** Stores the choice, which comes back as `selectedTab`; false refuses it. */
  onSelectTab?: (name: string) => unknown;
  sections?: StickySection[];
  renderSection?: (section: StickySection) => ReactNode;
  /** False for a tab whose content is a long list that scrolls by itself: the header stays collapsed then. */
  headerScrollEnabled?: boolean;
  /** A tab comes with an open header, whose buttons belong to the page; else right under the collapsed one. */
  unfolds?: boolean;
  fadeOutcollapsableHeader?: boolean;
  headerBackgroundColor?: string;
  contentBackgroundColor?: string;
  onRefresh?: (done: () => void) => void;
  children?: ReactNode;
}

interface State {
  viewHeight: number;
  stuck: number;
  /** Taps on the header's place are for its collapsed form. */
  isCollapsed: boolean;
  refreshing: boolean;
}

const DRAG = 5;

const shownIn = ({ shown, selectedTab = '' }: SmartViewProps) => shown ?? selectedTab;

/** The frame of a tabbed page: a header that collapses while the content scrolls, tabs that remember where they were. */
export class SmartView extends Component<SmartViewProps, State> {
  state: State = { viewHeight: AppSizes.screen.height, stuck: 0, isCollapsed: false, refreshing: false };

  private readonly scroll = { current: null as ScrollViewInstance | null };
  private readonly scrollY = new Animated.Value(0);
  /** How far the header has collapsed, from 0 to `maxCollapse`. */
  private readonly collapse = new Animated.Value(0);
  private collapsed = 0;
  private offset = 0;
  private offsetAtDragStart = 0;
  private isDragging = false;
  /** The offset of whatever was shown when it was left, as if the header had been collapsed then. */
  private readonly offsets = new Map<string, number>();
  private pressedTab?: string;

  private get stickyHeight() {
    return this.props.renderStickyHeader ? (this.props.stickyHeaderHeight ?? 0) : 0;
  }
  private get barsHeight() {
    return (this.props.tabs?.length ? TAB_BAR_HEIGHT : 0) + (this.props.customBarHeight || 0);
  }
  private get maxCollapse() {
    return this.props.collapsableHeaderHeight - this.stickyHeight;
  }
  private get isHeaderScrolling() {
    return this.props.headerScrollEnabled ?? true;
  }

  componentDidUpdate(before: SmartViewProps) {
    const { selectedTab, sections } = this.props;
    const wasScrolling = before.headerScrollEnabled ?? true;
    const shown = shownIn(this.props);
    if (shownIn(before) !== shown) {
      if (wasScrolling) this.offsets.set(shownIn(before), this.offset + this.maxCollapse - this.collapsed);
      // A page that chooses by itself what it shows first keeps its header open.
      const isLeft =
        selectedTab === this.pressedTab || Math.max(this.offset, this.offsets.get(shown) ?? 0) > this.maxCollapse;
      if (isLeft || !wasScrolling) this.restoreTab();
    } else if (this.isHeaderScrolling !== wasScrolling) this.restoreTab();
    else if (before.sections !== sections) this.updateSections();
  }

  /** The tab's own list reports its offset here while the header stays fixed. */
  readonly onScrollWhenHeaderScrollDisabled = (offset: number) => {
    this.scrollY.setValue(offset);
    this.offset = offset;
    this.updateSections();
  };

  private selectTab = (name: string) => {
    this.pressedTab = name;
    if (this.props.onSelectTab?.(name) === false) this.pressedTab = undefined;
  };

  /** A tab comes back with its rows where they were; any tab starts right under the collapsed header. */
  private restoreTab() {
    this.pressedTab = undefined;
    if (!this.isHeaderScrolling) {
      this.offset = 0;
      this.updateSections();
      return;
    }
    const left = this.offsets.get(shownIn(this.props)) ?? 0;
    const offset = left > this.maxCollapse ? left : this.props.unfolds ? 0 : this.maxCollapse;
    this.offset = offset;
    this.setCollapse(offset);
    this.scrollY.setValue(offset);
    this.scroll.current?.scrollTo({ y: offset, animated: false });
    this.updateSections();
  }

  private setCollapse(value: number) {
    this.collapsed = Math.min(Math.max(value, 0), this.maxCollapse);
    this.collapse.setValue(this.collapsed);
    const isCollapsed = this.collapsed > this.maxCollapse / 2;
    if (isCollapsed !== this.state.isCollapsed) this.setState({ isCollapsed });
  }

  private handleScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { y } = nativeEvent.contentOffset;
    const moved = y - this.offset;
    // Going up, the header opens when the content's top has come back to it, or at once when it is dragged.
    if (moved > 0 || this.isDragging) this.setCollapse(this.collapsed + moved);
    else if (y < this.collapsed) this.setCollapse(y);
    this.offset = Math.max(y, 0);
    this.scrollY.setValue(this.offset);
    this.updateSections();
  };

  private updateSections() {
    const stuck = stuckCount(inOrder(this.props.sections), this.offset, this.isHeaderScrolling ? this.collapsed : 0);
    if (stuck !== this.state.stuck) this.setState({ stuck });
  }

  /** A drag or a mouse wheel on the header scrolls the content; taps still reach its buttons. */
  private readonly drag: object = {
    onWheel: ({ deltaY }: WheelEvent) => this.scroll.current?.scrollTo({ y: this.offset + deltaY, animated: false }),
    ...PanResponder.create({
      onMoveShouldSetPanResponderCapture: (_event, { dx, dy }) => Math.abs(dy) > DRAG && Math.abs(dy) > Math.abs(dx),
      onPanResponderGrant: () => {
        this.offsetAtDragStart = this.offset;
        this.isDragging = true;
      },
      onPanResponderMove: (_event, { dy }) => {
        const y = this.offsetAtDragStart - dy;
        if (y >= 0) this.scroll.current?.scrollTo({ y, animated: false });
      },
      onPanResponderEnd: () => {
        this.isDragging = false;
      },
    }).panHandlers,
  };

  private handleLayout = ({ nativeEvent }: LayoutChangeEvent) => {
    const { height } = nativeEvent.layout;
    if (height !== this.state.viewHeight) this.setState({ viewHeight: height });
  };

  private refresh = () => {
    this.setState({ refreshing: true });
    this.props.onRefresh?.(() => this.setState({ refreshing: false }));
  };

  private renderBars() {
    const { tabs = [], selectedTab, tabSelectedColor = '#c8e0fa', renderCustomBar, customBarHeight } = this.props;
    return (
      <>
        {tabs.length > 0 && (
          <TabBar tabs={tabs} selected={selectedTab} selectedColor={tabSelectedColor} onSelect={this.selectTab} />
        )}
        {customBarHeight ? <View style={{ height: customBarHeight }}>{renderCustomBar?.()}</View> : null}
      </>
    );
  }

  private renderBand() {
    const { sections, renderSection } = this.props;
    return (
      <StuckBand
        groups={visibleGroups(inOrder(sections), this.state.stuck)}
        renderSection={renderSection}
        scrollY={this.scrollY}
        headerShift={this.isHeaderScrolling ? this.collapsed : 0}
      />
    );
  }

  render() {
    return (
      <WasOpenContext.Provider value={this.offsets.has(shownIn(this.props))}>
        <View style={styles.frame} onLayout={this.handleLayout}>
          {this.isHeaderScrolling ? this.renderScrolling() : this.renderFixed()}
        </View>
      </WasOpenContext.Provider>
    );
  }

  private renderFixed() {
    const { collapsableHeaderHeight, headerBackgroundColor = '#000', contentBackgroundColor = '#fff' } = this.props;
    const { renderHeaderBackground, renderStickyHeader, renderFixedHeader, children } = this.props;
    return (
      <>
        <View style={{ backgroundColor: headerBackgroundColor, zIndex: 1 }}>
          <View style={{ height: this.stickyHeight }}>
            <View style={[StyleSheet.absoluteFill, styles.clipped]}>
              {/* The part of the picture that a collapsed header leaves in sight. */}
              <View style={[styles.pinned, { top: -this.maxCollapse, height: collapsableHeaderHeight }]}>
                {renderHeaderBackground?.()}
              </View>
            </View>
            {renderStickyHeader?.()}
          </View>
          <View pointerEvents="box-none" style={styles.pinned}>
            {renderFixedHeader?.()}
          </View>
          {this.renderBars()}
        </View>
        <View style={[styles.frame, { backgroundColor: contentBackgroundColor }]}>
          {children}
          <View style={styles.pinned}>{this.renderBand()}</View>
        </View>
      </>
    );
  }

  private renderScrolling() {
    const { collapsableHeaderHeight, contentBackgroundColor = '#fff' } = this.props;
    const { renderFixedHeader, onRefresh, children } = this.props;
    const { viewHeight, isCollapsed, refreshing } = this.state;
    const max = Math.max(this.maxCollapse, 1);
    const headerHeight = collapsableHeaderHeight + this.barsHeight;
    const header = { frame: this.props, collapse: this.collapse, max };
    const translateY = this.collapse.interpolate({
      inputRange: [0, max],
      outputRange: [0, -max],
      extrapolate: 'clamp',
    });

    return (
      <>
        {/* What is read first comes first, and lies above what follows. */}
        <View {...this.drag} pointerEvents="box-none" style={[styles.pinned, { zIndex: 2 }]}>
          {renderFixedHeader?.()}
        </View>
        <Animated.View {...this.drag} style={[styles.pinned, { zIndex: 1, transform: [{ translateY }] }]}>
          <OpenHeader {...header} pointerEvents={isCollapsed ? 'none' : 'auto'} />
          {this.renderBars()}
          {this.renderBand()}
        </Animated.View>
        <CollapsedHeader {...header} {...this.drag} pointerEvents={isCollapsed ? 'box-none' : 'none'} />
        <PullToRefresh refreshing={refreshing} onRefresh={onRefresh && this.refresh} top={headerHeight}>
          {refreshControl => (
            <ScrollView
              style={styles.scroll}
              ref={view => {
                this.scroll.current = view;
              }}
              onScroll={this.handleScroll}
              scrollEventThrottle={16}
              refreshControl={refreshControl}
              keyboardShouldPersistTaps="handled"
              automaticallyAdjustKeyboardInsets
              contentContainerStyle={{
                // Even a short tab can be scrolled far enough to collapse the header.
                minHeight: viewHeight + max,
                paddingTop: headerHeight,
                backgroundColor: contentBackgroundColor,
              }}
            >
              {children}
            </ScrollView>
          )}
        </PullToRefresh>
      </>
    );
  }
}

const styles = StyleSheet.create({
  // Browsers would scroll on by themselves when a tab's content arrives.
  scroll: { overflowAnchor: 'none' } as object,
  frame: { flex: 1 },
  clipped: { overflow: 'hidden' },
  pinned: { position: 'absolute', top: 0, left: 0, right: 0 },
});
