import { Component, createRef } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Path, Rect } from 'react-native-svg';
import { callHost } from '@/core/prompts';
import { readableTextColor } from '@/core/utils/colors';
import { t } from '@/i18n';
import { Button, Icon, Pressable, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { Dialog } from '../dialog/Dialog';

export interface SignatureViewProps {
  /** Gets the signature as a PNG picture in base64, without a prefix. The caller closes the dialog. */
  onSave?: (signature: { encoded: string }) => void;
}

interface State {
  isShown: boolean;
  /** The strokes, as the `d` attribute of an SVG path. */
  strokes: string;
  /** The width of the pad. Known after its first layout. */
  width: number;
}

const HEIGHT = 160;
const LARGEST = 200;

/** A dialog in which the user draws a signature. `show(true)` opens it, `show(false)` closes it. */
export class SignatureView extends Component<SignatureViewProps, State> {
  state: State = { isShown: false, strokes: '', width: 0 };
  private readonly drawing = createRef<Svg>();

  readonly show = (isShown: boolean) => {
    // A toast would cover the pad.
    if (isShown) callHost('toast', toast => toast.hide());
    this.setState({ isShown, strokes: '' });
  };

  private add = (command: 'M' | 'L', { nativeEvent }: { nativeEvent: { locationX: number; locationY: number } }) => {
    const point = `${command}${nativeEvent.locationX.toFixed(1)} ${nativeEvent.locationY.toFixed(1)}`;
    this.setState(({ strokes }) => ({ strokes: strokes + point }));
  };

  /** Signs with a cross, for users who can't draw. */
  private addCross = () =>
    this.setState(({ strokes, width }) => {
      const left = width / 2 - 30;
      return { strokes: `${strokes}M${left} 50l60 60m0-60L${left} 110` };
    });

  private save = () => {
    const { width } = this.state;
    const scale = Math.min(1, LARGEST / Math.max(width, HEIGHT));
    const size = { width: Math.round(width * scale), height: Math.round(HEIGHT * scale) };
    this.drawing.current?.toDataURL(encoded => this.props.onSave?.({ encoded }), size);
  };

  render() {
    const { isShown, strokes, width } = this.state;
    const isSigned = strokes.includes('L');
    const { primary, secondary } = AppColors.brand;
    const title = t('components.general.signatureView.digitalSignaturePlease');
    return (
      <Dialog visible={isShown} tapOutsideCloseCallBack={() => this.show(false)}>
        <Dialog.Header showCloseButton={false}>
          <View style={styles.header}>
            <Text style={{ fontSize: 14, flex: 1 }}>{title}</Text>
            <Pressable onPress={() => this.show(false)} hitSlop={14} aria-label={t('components.frame.close')}>
              <Icon name="close" xs muted />
            </Pressable>
          </View>
        </Dialog.Header>
        <Dialog.Body>
          <View>
            {/* Lies under the pad, so that only the keyboard and screen readers can press it. */}
            <Pressable
              aria-label={title}
              onPress={this.addCross}
              onAccessibilityTap={this.addCross}
              style={StyleSheet.absoluteFill}
            />
            <View
              testID="signaturePad"
              style={styles.pad}
              onLayout={({ nativeEvent }) => this.setState({ width: nativeEvent.layout.width })}
              onStartShouldSetResponder={() => true}
              onMoveShouldSetResponder={() => true}
              onResponderTerminationRequest={() => false}
              onResponderGrant={event => this.add('M', event)}
              onResponderMove={event => this.add('L', event)}
            >
              {/* Without a view box, phones would cut the saved picture instead of scaling it. */}
              <Svg
                ref={this.drawing}
                width={width}
                height={HEIGHT}
                viewBox={`0 0 ${width} ${HEIGHT}`}
                pointerEvents="none"
              >
                <Rect width={width} height={HEIGHT} fill="#fff" />
                <Path
                  d={strokes}
                  fill="none"
                  stroke="#111"
                  strokeWidth={2.5}
                  strokeLinecap="round"
                  strokeLinejoin="round"
                />
              </Svg>
            </View>
          </View>
        </Dialog.Body>
        <Dialog.Footer>
          <Button
            full
            disabled={!isSigned}
            style={[styles.button, isSigned && { backgroundColor: primary, borderColor: primary }]}
            onPress={this.save}
          >
            {t('components.general.signatureView.save')}
          </Button>
          <Button
            full
            style={[styles.button, { backgroundColor: secondary, borderColor: secondary }]}
            onPress={() => this.setState({ strokes: '' })}
          >
            <Text style={{ color: readableTextColor(secondary) }}>{t('components.general.signatureView.reset')}</Text>
          </Button>
        </Dialog.Footer>
      </Dialog>
    );
  }
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center' },
  pad: {
    height: HEIGHT,
    borderWidth: 1,
    borderColor: AppColors.textGreyDark,
    borderRadius: 4,
    overflow: 'hidden',
    // In browsers, a stroke down the pad must not scroll the page.
    touchAction: 'none',
    // A finger that rests on the pad must not select the text around it.
    userSelect: 'none',
  } as ViewStyle,
  button: { flex: 1 },
});
