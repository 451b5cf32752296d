import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Picker } from '@/ui/components/picker/Picker';
import { Icon, Item, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';

/** Extends a control over the label of its row, so that taps on the label count too. */
export const OVER_LABEL = { marginLeft: `${-4200 / 58}%`, paddingLeft: `${4200 / 58}%` } as const;

/** The width of the error mark, or of a picker's arrow, at the right end of a control. */
export const MARK = 26;

interface RowProps {
  label?: string;
  hasError?: boolean;
  /** A text field has no arrow, so the error mark takes its place. */
  isText?: boolean;
  children: ReactNode;
}

/** A form row: a label and its control. */
export const FormRow = ({ label, hasError, isText, children }: RowProps) => (
  <Item error={hasError}>
    {label ? (
      <Text muted style={{ width: '42%', paddingRight: 8, paddingVertical: 4 }}>
        {label}
      </Text>
    ) : null}
    <View style={{ flex: 1 }}>{children}</View>
    {hasError && (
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
  /** The form has chosen a default, which the user can change but not clear. */
  isPreset?: boolean;
  isMissing?: boolean;
  /** Shown while nothing is chosen. */
  prompt?: string;
  onChange: (value: Value | null) => void;
}

/** A form row with a picker. Its first entry clears the choice. */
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
    <FormRow label={label} hasError={isMissing}>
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
  // The mark lies over the control, but lets taps through.
  mark: { position: 'absolute', right: MARK, pointerEvents: 'none' },
});
