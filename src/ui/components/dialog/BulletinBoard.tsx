import { Component, isValidElement, type ReactNode } from 'react';
import {
  Animated,
  Easing,
  type GestureResponderEvent,
  Pressable as NativePressable,
  StyleSheet,
  View,
} from 'react-native';
import { Logger } from '@/core/Logger';
import { t } from '@/i18n';
import { Icon, Modal, Pressable, pressIfIntended, Text } from '@/ui/kit';
import { AppColors, AppSizes, IPhoneXHelper } from '@/ui/styles';
import { WIDEST_PAGE } from '@/ui/styles/pageWidth';

export interface BoardOption {
  icon: string;
  text: string;
  action?: () => void;
  background?: string;
  iconSize?: number;
  fontSize?: number;
}

type Content = ReactNode | ((board: BulletinBoard) => ReactNode);

export interface BulletinBoardProps {
  title?: ReactNode;
  /** The bottom row, which closes the sheet. An empty text removes the row. */
  bottomButton?: Content;
  boardHeight?: number;
  topHeight?: number;
  bottomHeight?: number;
  optionList?: BoardOption[];
  maxItemPerRow?: number;
  children?: Content;
}

const ROW_HEIGHT = 105;
const SLIDE = 200;
const ROOM = IPhoneXHelper.fitForFooter.paddingBottom;

export function boardHeightOf(props: BulletinBoardProps): number {
  const { boardHeight, topHeight = 45, bottomHeight = 45, optionList, maxItemPerRow = 4, title } = props;
  const { bottomButton = 'cancel' } = props;
  let height = boardHeight;
  if (height === undefined && !props.children && optionList) {
    const hasBottom = bottomButton !== '' && typeof bottomButton !== 'function';
    height = Math.ceil(optionList.length / maxItemPerRow) * ROW_HEIGHT;
    height += (title ? topHeight : 0) + (hasBottom ? bottomHeight : 0);
  }
  return height || 0.4 * AppSizes.screen.height;
}

/** A sheet that slides up from the bottom: a grid of options, or any content. */
export class BulletinBoard extends Component<BulletinBoardProps, { isShown: boolean }> {
  state = { isShown: false };
  private readonly offset = new Animated.Value(this.height);

  readonly show = () => {
    if (this.state.isShown) return this.slideIn();
    this.offset.setValue(this.height);
    this.setState({ isShown: true });
  };
  readonly hide = () => {
    const easing = Easing.bezier(0.39, 0.575, 0.565, 1);
    this.slide(this.height + 30, easing, ({ finished }) => finished && this.setState({ isShown: false }));
  };
  private hideFromOutside = (event: GestureResponderEvent) => pressIfIntended(event, this.hide);
  readonly toggle = () => (this.state.isShown ? this.hide() : this.show());

  /** Closes the sheet, then runs the action. Public for callers that render their own rows. */
  readonly doOptionAction = (action?: () => void) => {
    this.hide();
    setTimeout(() => {
      try {
        action?.();
      } catch (error) {
        Logger.throw(error);
      }
      this.setState({ isShown: false });
    }, 50);
  };

  /** Includes the room for an iPhone's home indicator. */
  private get height() {
    return boardHeightOf(this.props) + ROOM;
  }

  private slide(toValue: number, easing: (value: number) => number, done?: (end: { finished: boolean }) => void) {
    Animated.timing(this.offset, { toValue, easing, duration: SLIDE, useNativeDriver: false }).start(done);
  }

  private slideIn = () => this.slide(0, Easing.bezier(0.47, 0, 0.745, 0.715));

  private renderBottom() {
    const { bottomButton = t('components.ui.bulletinBoard.cancel'), bottomHeight = 45 } = this.props;
    if (typeof bottomButton === 'function') return bottomButton(this);
    if (!bottomButton) return null;
    return (
      <Pressable onPress={this.hide} style={[styles.bottom, { height: bottomHeight }]}>
        {isValidElement(bottomButton) ? bottomButton : <Text center>{bottomButton}</Text>}
      </Pressable>
    );
  }

  render() {
    const { title, topHeight = 45, optionList = [], maxItemPerRow = 4, children } = this.props;
    const { height } = this;
    return (
      <Modal transparent visible={this.state.isShown} onRequestClose={this.hide} onShow={this.slideIn}>
        <View style={styles.page}>
          <View style={[styles.band, { height }]}>
            <Animated.View style={[styles.sheet, { height, transform: [{ translateY: this.offset }] }]}>
              {title ? (
                <View style={[styles.top, { height: topHeight }]}>
                  {isValidElement(title) ? title : <Text center>{title}</Text>}
                </View>
              ) : null}
              <View style={styles.body}>
                {typeof children === 'function' ? children(this) : children}
                {!children && <OptionGrid options={optionList} perRow={maxItemPerRow} onSelect={this.doOptionAction} />}
              </View>
              {this.renderBottom()}
            </Animated.View>
          </View>
          <NativePressable style={styles.dim} onPress={this.hideFromOutside} aria-label={t('components.frame.close')} />
        </View>
      </Modal>
    );
  }
}

interface OptionGridProps {
  options: BoardOption[];
  perRow: number;
  onSelect: (action?: () => void) => void;
}

/** If all options fit in one row, they share its whole width. Otherwise each takes the width of a column. */
function OptionGrid({ options, perRow, onSelect }: OptionGridProps) {
  const width: `${number}%` = `${100 / Math.min(perRow, options.length)}%`;
  return (
    <View style={styles.grid}>
      {options.map(({ icon, text, action, background, iconSize = 32, fontSize }) => (
        <Pressable key={text} style={[styles.option, { width }]} onPress={() => onSelect(action)}>
          <View style={[styles.circle, { backgroundColor: background ?? AppColors.brand.primary }]}>
            <Icon name={icon} style={{ color: '#fff', fontSize: iconSize }} />
          </View>
          <Text numberOfLines={1} style={[styles.label, fontSize ? { fontSize } : null]}>
            {text}
          </Text>
        </Pressable>
      ))}
    </View>
  );
}

const rule = { borderColor: '#c5c5c5', marginHorizontal: 4, justifyContent: 'center' } as const;
const styles = StyleSheet.create({
  // The sheet comes first for the keyboard and for screen readers, and the dimmed area above it last.
  page: { flex: 1, flexDirection: 'column-reverse' },
  dim: { flex: 1, backgroundColor: 'rgba(3,3,3,0.2)' },
  band: { backgroundColor: 'rgba(3,3,3,0.2)', justifyContent: 'flex-end', overflow: 'hidden' },
  sheet: {
    width: '100%',
    maxWidth: WIDEST_PAGE,
    alignSelf: 'center',
    paddingBottom: ROOM,
    backgroundColor: '#ffffff',
    borderTopLeftRadius: 12,
    borderTopRightRadius: 12,
  },
  top: { ...rule, borderBottomWidth: 1, marginBottom: 5 },
  body: { flex: 1, marginHorizontal: 4 },
  bottom: { ...rule, borderTopWidth: 1 },
  grid: { flexDirection: 'row', flexWrap: 'wrap' },
  option: { height: ROW_HEIGHT, paddingVertical: 16, alignItems: 'center' },
  circle: { width: 48, height: 48, borderRadius: 24, alignItems: 'center', justifyContent: 'center' },
  label: { marginTop: 5, maxWidth: '96%' },
});
