import { Component, createRef } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { t } from '@/i18n';
import { Button, Icon, Pressed, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { Dialog } from '../dialog/Dialog';

export interface SignatureViewProps {
  /** Gets the drawing as a PNG picture in base64 text without a prefix. The caller closes the pad. */
  onSave?: (signature: { encoded: string }) => void;
}

interface State {
  isShown: boolean;
  /** The strokes, as the `d` of a path. */
  strokes: string;
}

const HEIGHT = 160;
const LARGEST = 200;

/** A dialog to sign in, with a finger or a mouse; `show(true)` opens it, `show(false)` closes it. */
export class SignatureView extends Component<SignatureViewProps, State> {
  state: State = { isShown: false, strokes: '' };
  private readonly drawing = createRef<Svg>();
  private width = 0;

  readonly show = (isShown: boolean) => this.setState({ isShown, strokes: '' });

  private add = (command: 'M' | 'L', { nativeEvent }: { nativeEvent: { locationX: number; locationY: number } }) => {
    const point = `${command}${nativeEvent.locationX.toFixed(1)} ${nativeEvent.locationY.toFixed(1)}`;
    this.setState(({ strokes }) => ({ strokes: strokes + point }));
  };

  private save = () => {
    const scale = Math.min(1, LARGEST / Math.max(this.width, HEIGHT));
    const size = { width: Math.round(this.width * scale), height: Math.round(HEIGHT * scale) };
    this.drawing.current?.toDataURL(encoded => this.props.onSave?.({ encoded }), size);
  };

  render() {
    const { isShown, strokes } = this.state;
    const { primary, secondary } = AppColors.brand;
    return (
      <Dialog visible={isShown}>
        <Dialog.Header showCloseButton={false}>
          <View style={styles.header}>
            <Text style={{ fontSize: 14, flex: 1 }}>
              {t('components.general.signatureView.digitalSignaturePlease')}
            </Text>
            <Pressed onPress={() => this.show(false)} hitSlop={14} aria-label={t('components.frame.close')}>
              <Icon name="close" xs muted />
            </Pressed>
          </View>
        </Dialog.Header>
        <Dialog.Body>
          <View
            testID="signaturePad"
            style={styles.pad}
            onLayout={({ nativeEvent }) => {
              this.width = nativeEvent.layout.width;
            }}
            onStartShouldSetResponder={() => true}
            onMoveShouldSetResponder={() => true}
            onResponderTerminationRequest={() => false}
            onResponderGrant={event => this.add('M', event)}
            onResponderMove={event => this.add('L', event)}
          >
            <Svg ref={this.drawing} width="100%" height={HEIGHT} pointerEvents="none">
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
        </Dialog.Body>
        <Dialog.Footer>
          <Button
            full
            disabled={!strokes.includes('L')}
            style={[styles.button, { backgroundColor: primary }]}
            onPress={this.save}
          >
            {t('components.general.signatureView.save')}
          </Button>
          <Button
            full
            style={[styles.button, { backgroundColor: secondary, borderColor: secondary }]}
            onPress={() => this.setState({ strokes: '' })}
          >
            {t('components.general.signatureView.reset')}
          </Button>
        </Dialog.Footer>
      </Dialog>
    );
  }
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center' },
  pad: { height: HEIGHT, borderWidth: 1, borderColor: AppColors.textGreyDark, borderRadius: 4, overflow: 'hidden' },
  button: { flex: 1 },
});
