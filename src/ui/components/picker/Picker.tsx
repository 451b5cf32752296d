import { Children, isValidElement, type ReactElement, type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';
import { useDirtyTracking } from '@/core/screens/dirtyTracking';
import { t } from '@/i18n';
import { Icon, Pressable, Text } from '@/ui/kit';
import { type Option, OptionPage } from './OptionPage';

export interface PickerProps {
  selectedValue?: any;
  /** Called for every choice, also if the option was chosen already. */
  onValueChange?: (value: any, index: number) => void;
  /** Shown while no option has the selected value. */
  placeholder?: string;
  /** The title of the page of options. */
  iosHeader?: string;
  /** The picker's name for screen readers. If it is missing, they say `iosHeader`. */
  'aria-label'?: string;
  enabled?: boolean;
  savesAtOnce?: boolean;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  children?: ReactNode;
}

/** The app's select control. Shows the chosen option, and opens a page with all options. */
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
  const options = (Children.toArray(children).filter(isValidElement) as ReactElement<Option>[]).map(
    option => option.props,
  );
  const chosen = options.find(({ value }) => value === selectedValue);
  const shown = chosen?.label ?? prompt;
  const name = props['aria-label'] ?? props.iosHeader;
  const handleChange = useDirtyTracking(onValueChange);
  const choose = (value: any, index: number) => {
    setOpen(false);
    handleChange(value, index);
  };

  return (
    <>
      <Pressable
        role="combobox"
        aria-expanded={isOpen}
        aria-label={name && shown !== name ? `${name} ${shown}` : shown}
        disabled={!enabled}
        onPress={() => setOpen(true)}
        style={[styles.field, !enabled && styles.disabled, style]}
      >
        <Text numberOfLines={2} muted={chosen?.value == null} style={[styles.label, textStyle]}>
          {shown}
        </Text>
        <Icon name="chevron-down" xs muted />
      </Pressable>
      <OptionPage
        isOpen={isOpen}
        title={title}
        options={options}
        selectedValue={selectedValue}
        savesAtOnce={props.savesAtOnce}
        onChoose={choose}
        onClose={() => setOpen(false)}
      />
    </>
  );
}

/** One option. Renders nothing itself. */
Picker.Item = (_props: Option) => null;

const styles = StyleSheet.create({
  field: { flexGrow: 1, flexShrink: 1, flexDirection: 'row', alignItems: 'center', minHeight: 44, gap: 6 },
  disabled: { opacity: 0.5 },
  label: { flex: 1 },
});
