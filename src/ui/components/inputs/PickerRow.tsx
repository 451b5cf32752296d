import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Picker } from '@/ui/components/picker/Picker';
import { Icon, Item, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';

/** Lets a control take the taps on the label of its row too. */
export const OVER_LABEL = { marginLeft: `${-4200 / 58}%`, paddingLeft: `${4200 / 58}%` } as const;

/** How much of a control's right end a mark takes, or a picker's arrow. */
export const MARK = 26;

interface RowProps {
  label?: string;
  isMissing?: boolean;
  /** The control has no arrow: the mark stands in its place. */
  isText?: boolean;
  children: ReactNode;
}

/** A line of a form: its label, and what it asks for. */
export const FormRow = ({ label, isMissing, isText, children }: RowProps) => (
  <Item error={isMissing}>
    {label ? (
      <Text muted style={{ width: '42%', paddingRight: 8, paddingVertical: 4 }}>
        {label}
      </Text>
    ) : null}
    <View style={{ flex: 1 }}>{children}</View>
    {isMissing && (
      <View style={[styles.mark, isText && { right: 0 }]}>
        <Icon name="close-circle" xs style={{ color: AppColors.brand.danger }} />
      </View>
    )}
  </Item>
);

interface PickerRowProps<Value> {
  label?: string;
  value: Value | null;
  options: { label: string; value: Value; color?: string }[];
  /** The form proposes a choice, which can be changed but not taken back. */
  isPreset?: boolean;
  isMissing?: boolean;
  /** Stands for an open choice. */
  prompt?: string;
  onChange: (value: Value | null) => void;
}

/** A row with a picker, whose first entry takes the choice back. */
export function PickerRow<Value>({
  label,
  value,
  options,
  isPreset,
  isMissing,
  onChange,
  ...props
}: PickerRowProps<Value>) {
  const { prompt = t('screens.registerDetail.pleaseSelect') } = props;
  return (
    <FormRow label={label} isMissing={isMissing}>
      <Picker
        selectedValue={value}
        onValueChange={onChange}
        placeholder={prompt}
        iosHeader={label}
        style={label ? OVER_LABEL : undefined}
      >
        {!isPreset && <Picker.Item label={prompt} value={null} />}
        {options.map(option => (
          <Picker.Item key={option.label} {...option} />
        ))}
      </Picker>
    </FormRow>
  );
}

const styles = StyleSheet.create({
  // It lies over the control and leaves it every tap.
  mark: { position: 'absolute', right: MARK, pointerEvents: 'none' },
});
