import { Component } from 'react';
import { StyleSheet, View } from 'react-native';
import { CODES } from '@/core/AppConstants';
import type { ApiError } from '@/core/api/ApiError';
import type { SidSetting } from '@/core/sidRequest';
import { ToastHelper } from '@/core/ToastHelper';
import { t } from '@/i18n';
import { Button, Input, Item, Text } from '@/ui/kit';
import { Dialog } from '../dialog/Dialog';
import { AutoHeightWebView } from '../html/AutoHeightWebView';
import { errorBox } from '../html/page';
import { LoadingButton } from '../progress/LoadingButton';

export interface SIDErrorModalProps {
  showSIDModal: boolean;
  /** Why the server refused the student ID. */
  sidModalData: ApiError | null;
  sidVO?: SidSetting;
  schoolId: string;
  isSendSIDRequestExecuting: boolean;
  sendSIDRequestFn: (schoolId: string, scope: unknown, value: string) => void;
  closeSIDModalFn: () => void;
}

interface State {
  isRequesting: boolean;
  sidValue: string;
  isTouched: boolean;
}

const escapeHtml = (text: string) => text.replace(/[&<>"]/g, character => `&#${character.charCodeAt(0)};`);

/** Explains why a student ID was refused, and lets the member request a change. Closing keeps the typed ID. */
export class SIDErrorModal extends Component<SIDErrorModalProps, State> {
  state: State = { isRequesting: false, sidValue: '', isTouched: false };

  private send = () => {
    const { schoolId, sidVO, sendSIDRequestFn } = this.props;
    const { sidValue } = this.state;
    this.setState({ isTouched: true });
    if (sidValue) sendSIDRequestFn(schoolId, sidVO?.scope, sidValue);
    else ToastHelper.danger(t('components.general.sidErrorModal.pleaseEnter', { label: sidVO?.label || 'EmailID' }));
  };

  private renderExplanation() {
    const { sidModalData, sidVO } = this.props;
    const label = escapeHtml(sidVO?.label || 'EmailID');
    const message = sidModalData?.message || t('components.general.sidErrorModal.sidVerifyFailed', { label });
    return <AutoHeightWebView source={{ html: errorBox(message) }} maxHeight={350} />;
  }

  private renderRequest(label: string) {
    const { sidValue, isTouched } = this.state;
    return (
      <View style={styles.request}>
        <Text muted numberOfLines={1} style={{ width: 100 }}>
          {label}
        </Text>
        <Item regular error={isTouched && !sidValue} style={{ flex: 1 }}>
          <Input
            value={sidValue}
            keyboardType="ascii-capable"
            placeholder={t('components.general.sidErrorModal.sidPlaceHolder', { label })}
            autoCorrect={false}
            autoCapitalize="none"
            returnKeyType="go"
            onChangeText={text => this.setState({ sidValue: text })}
            onBlur={() => this.setState({ isTouched: true })}
          />
        </Item>
      </View>
    );
  }

  render() {
    const { showSIDModal, sidModalData, sidVO, isSendSIDRequestExecuting: isSending, closeSIDModalFn } = this.props;
    const { isRequesting } = this.state;
    const label = sidVO?.label || 'Email ID';
    const request = t('components.general.sidErrorModal.sendSidRequest');
    return (
      <Dialog visible={showSIDModal} isSending={isSending} tapOutsideCloseCallBack={closeSIDModalFn}>
        <Dialog.Header>
          <Text strong>{isRequesting ? request : t('components.general.sidErrorModal.error')}</Text>
        </Dialog.Header>
        <Dialog.Body>
          {sidModalData?.code === CODES.SID_PENDING_REQUEST && (
            <Text danger style={{ paddingBottom: 8 }}>
              {`${t('components.general.sidErrorModal.pendingRequest')} ${label},${t('components.general.sidErrorModal.submitRequest')}`}
            </Text>
          )}
          {isRequesting ? this.renderRequest(label) : this.renderExplanation()}
        </Dialog.Body>
        <Dialog.Footer>
          <Button
            full
            light
            style={{ flex: 1 }}
            onPress={isRequesting ? () => this.setState({ isRequesting: false }) : closeSIDModalFn}
          >
            {t('components.general.sidErrorModal.back')}
          </Button>
          <LoadingButton
            full
            primary
            style={{ flex: 1 }}
            isLoading={isSending}
            onPress={isRequesting ? this.send : () => this.setState({ isRequesting: true })}
          >
            {request}
          </LoadingButton>
        </Dialog.Footer>
      </Dialog>
    );
  }
}

const styles = StyleSheet.create({ request: { flexDirection: 'row', alignItems: 'center', gap: 8 } });
