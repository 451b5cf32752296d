import { Children, isValidElement, type ReactElement, type ReactNode, useRef, useState } from 'react';
import { FlatList, Modal, type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { askHost } from '@/core/prompts';
import { t } from '@/i18n';
import { Container, Icon, ListItem, Pressed, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { PageHeader } from '../frame/PageHeader';

export interface PickerItemProps {
  label: string;
  value: any;
  color?: string;
}

export interface PickerProps {
  selectedValue?: any;
  /** Called for every choice, also of the option that is already shown. */
  onValueChange?: (value: any, index: number) => void;
  /** Shown while no option has the selected value. */
  placeholder?: string;
  /** The title of the page of options. */
  iosHeader?: string;
  enabled?: boolean;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  children?: ReactNode;
}

/** The app's select control: shows the chosen option, and all of them on a page of their own. */
export function Picker({
  selectedValue,
  onValueChange,
  enabled = true,
  style,
  textStyle,
  children,
  ...props
}: PickerProps) {
  const [isOpen, setOpen] = useState(false);
  const title = props.iosHeader ?? t('common.common.selectOne');
  const prompt = props.placeholder ?? title;
  const options = (Children.toArray(children).filter(isValidElement) as ReactElement<PickerItemProps>[]).map(
    option => option.props,
  );
  const chosenIndex = options.findIndex(({ value }) => value === selectedValue);
  const chosen = options[chosenIndex];
  const shown = chosen?.label ?? prompt;
  const list = useRef<FlatList>(null);
  /** A long list opens where the chosen option stands. */
  const showChosen = () => {
    if (chosen) list.current?.scrollToIndex({ index: chosenIndex, viewPosition: 0.5, animated: false });
  };
  const open = () => {
    // What has brought the member here would cover the way back.
    askHost('toast', toast => toast.hide());
    setOpen(true);
  };
  const choose = (value: any, index: number) => {
    setOpen(false);
    onValueChange?.(value, index);
  };

  return (
    <>
      <Pressed
        role="combobox"
        aria-expanded={isOpen}
        aria-label={props.iosHeader && shown !== props.iosHeader ? `${props.iosHeader} ${shown}` : shown}
        disabled={!enabled}
        onPress={open}
        style={[styles.field, !enabled && styles.disabled, style]}
      >
        <Text numberOfLines={2} style={[styles.label, chosen?.value == null && styles.prompt, textStyle]}>
          {shown}
        </Text>
        <Icon name="chevron-down" xs muted />
      </Pressed>
      <Modal visible={isOpen} animationType="slide" onRequestClose={() => setOpen(false)} onShow={showChosen}>
        <Container>
          <PageHeader title={title} onBack={() => setOpen(false)} />
          <FlatList
            ref={list}
            data={options}
            keyExtractor={({ value }, index) => `${value}-${index}`}
            initialNumToRender={Math.max(20, chosenIndex + 1)}
            onScrollToIndexFailed={() => {}}
            renderItem={({ item, index }) => (
              <ListItem
                role="option"
                aria-selected={item.value === selectedValue}
                onPress={() => choose(item.value, index)}
              >
                <Text style={[styles.option, { color: item.color ?? AppColors.textPrimary }]}>{item.label}</Text>
                {item.value === selectedValue && (
                  <Icon name="checkmark" xs style={{ color: AppColors.brand.primary }} />
                )}
              </ListItem>
            )}
          />
        </Container>
      </Modal>
    </>
  );
}

/** One option; it draws nothing itself. */
Picker.Item = (_props: PickerItemProps) => null;

/** Of the text that stands where nothing is chosen yet. */
export const PROMPT_COLOR = '#8a9096';

const styles = StyleSheet.create({
  field: { flexGrow: 1, flexShrink: 1, flexDirection: 'row', alignItems: 'center', minHeight: 44, gap: 6 },
  disabled: { opacity: 0.5 },
  label: { flex: 1 },
  prompt: { color: PROMPT_COLOR },
  option: { flex: 1 },
});
