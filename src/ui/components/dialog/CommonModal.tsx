import { Component, type ReactNode } from 'react';
import { Dimensions, ScrollView } from 'react-native';
import { t } from '@/i18n';
import { Button, Text } from '@/ui/kit';
import { Dialog } from './Dialog';

export interface CommonModalOptions {
  body?: ReactNode;
  showCancelButton?: boolean;
  confirmButtonText?: string;
  onConfirmButtonPress?: () => void;
  cancelButtonText?: string;
  showModalHeader?: boolean;
  headerSubject?: string;
  tapOutsideCloseCallBack?: () => void;
}

interface State {
  isShown: boolean;
  options: CommonModalOptions;
}

/** A confirmation dialog with a scrolling body. A screen opens it with `show(options)`. */
export class CommonModal extends Component<{ visible?: boolean }, State> {
  state: State = { isShown: Boolean(this.props.visible), options: {} };

  componentDidUpdate({ visible }: { visible?: boolean }) {
    if (this.props.visible && !visible) this.setState({ isShown: true });
  }

  /** Replaces all options of the previous call, so pass all that you need. */
  readonly show = (options: CommonModalOptions = {}) => this.setState({ options, isShown: true });
  readonly hide = () => this.setState({ isShown: false });

  private confirm = () => {
    this.hide();
    this.state.options.onConfirmButtonPress?.();
  };
  private closeFromOutside = () => {
    this.hide();
    this.state.options.tapOutsideCloseCallBack?.();
  };

  render() {
    const { isShown, options } = this.state;
    const { body, showCancelButton, showModalHeader, headerSubject } = options;
    const { confirmButtonText = t('components.ui.commonModal.ok') } = options;
    const { cancelButtonText = t('components.ui.commonModal.cancel') } = options;
    const maxHeight = (Dimensions.get('window').height - 50) * 0.7;
    return (
      <Dialog visible={isShown} closeWhenTapOutside tapOutsideCloseCallBack={this.closeFromOutside}>
        {showModalHeader && headerSubject ? (
          <Dialog.Header showCloseButton={false}>
            <Text numberOfLines={1}>{headerSubject}</Text>
          </Dialog.Header>
        ) : null}
        <Dialog.Body>
          <ScrollView style={{ maxHeight }}>{typeof body === 'string' ? <Text>{body}</Text> : body}</ScrollView>
        </Dialog.Body>
        <Dialog.Footer>
          {showCancelButton && (
            <Button full light style={{ flex: 1 }} onPress={this.hide}>
              {cancelButtonText}
            </Button>
          )}
          <Button full primary style={{ flex: 1 }} onPress={this.confirm}>
            {confirmButtonText}
          </Button>
        </Dialog.Footer>
      </Dialog>
    );
  }
}
