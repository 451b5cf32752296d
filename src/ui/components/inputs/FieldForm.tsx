/*
 * Keeps the texts of a form by field name, judges them with the checks that the caller supplies,
 * and hands them over once they pass. Typing changes only the state; the problems are worked out
 * again from it at each render, so no list of errors has to be kept in step. A mark needs both a
 * failed check and a touched field. Leaving a field touches it silently, while `check` and
 * `submit` touch fields and also show the message.
 */
import { Component, createRef, type RefObject } from 'react';
import { type TextInputInstance, type TextInputProps, View } from 'react-native';
import { ToastHelper } from '@/core/ToastHelper';
import { Icon, Input, Item } from '@/ui/kit';

export interface Check {
  test: (value?: string) => boolean;
  message: string;
}

export interface Field extends Omit<TextInputProps, 'value' | 'onChangeText'> {
  name: string;
  icon: string;
  placeholder: string;
  /** Only the message of the first failed check is shown. */
  checks: Check[];
}

type Values = Record<string, string | undefined>;

export interface FieldFormProps {
  fields: Field[];
  initialValues?: Values;
  onSubmit: (values: Record<string, string>) => void;
  /** The form is being sent, so the return key doesn't send it again. */
  isBusy?: boolean;
  /** Uses light texts, for a form over a picture. */
  isOverPicture?: boolean;
}

interface State {
  values: Values;
  /**
   * Fields that the user has left or that `check` has looked at. The others stay unmarked even if
   * their text is wrong.
   */
  touched: Record<string, boolean>;
  /**
   * Blur clears this only while it still names the field that was left, so it can't undo a focus
   * that the next field has already reported.
   */
  focused?: string;
}

const FOCUS_ON_PICTURE = { borderColor: '#fff', backgroundColor: 'rgba(255,255,255,.3)' };

/** A column of text fields that are checked before they are submitted. One message lists all problems. */
export class FieldForm extends Component<FieldFormProps, State> {
  /**
   * `initialValues` is read only here, so a later change of that prop doesn't reach the fields.
   */
  state: State = { values: this.props.initialValues ?? {}, touched: {} };
  /**
   * Built once, from the first `fields`. The return key finds the next input here by its name, so
   * names must be unique and stay the same while the form is mounted.
   */
  private readonly inputs = new Map<string, RefObject<TextInputInstance | null>>(
    this.props.fields.map(({ name }) => [name, createRef<TextInputInstance>()]),
  );

  get values(): Values {
    return this.state.values;
  }

  /**
   * Gives undefined if all checks pass. A field without an initial value is tested as undefined,
   * not as an empty text, until the user types.
   */
  private problemOf = ({ name, checks }: Field) => checks.find(({ test }) => !test(this.state.values[name]))?.message;

  /** Checks all fields, or only the named one. If something is wrong, shows a message and returns false. */
  readonly check = (only?: string): boolean => {
    // A name that no field has leaves an empty list, which counts as passed.
    const fields = this.props.fields.filter(({ name }) => !only || name === only);
    const problems = fields.map(this.problemOf).filter(Boolean);
    const touched = Object.fromEntries(fields.map(({ name }) => [name, true]));
    // Merges into the latest state, so checking one field keeps the marks of the others.
    this.setState(state => ({ touched: { ...state.touched, ...touched } }));
    if (problems.length) ToastHelper.danger(problems.join('\n'));
    return problems.length === 0;
  };

  readonly submit = () => {
    // `isBusy` comes first, so that a return key during sending doesn't even bring up a message.
    if (!this.props.isBusy && this.check()) this.props.onSubmit(this.state.values as Record<string, string>);
  };

  render() {
    const { fields, isOverPicture = false } = this.props;
    const ground = {
      backgroundColor: isOverPicture ? 'rgba(255,255,255,.16)' : '#f4f6f8',
      borderRadius: 8,
      borderWidth: 1,
    };
    return (
      <View style={{ gap: 10 }}>
        {fields.map((field, index) => {
          // What remains are props for the input. They are spread after the defaults, so a field
          // can replace `returnKeyType`, but before the handlers, which it can't replace.
          const { name, icon, checks: _checks, ...props } = field;
          const next = fields[index + 1];
          const hasProblem = Boolean(this.state.touched[name] && this.problemOf(field));
          return (
            <Item
              key={name}
              white={isOverPicture}
              error={hasProblem}
              style={[
                ground,
                { paddingHorizontal: 12 },
                isOverPicture && this.state.focused === name && FOCUS_ON_PICTURE,
              ]}
            >
              <Icon name={icon} xs style={{ width: 28, color: isOverPicture ? '#fff' : '#6f7478' }} />
              <Input
                ref={this.inputs.get(name)}
                value={this.state.values[name] ?? ''}
                {...(isOverPicture && { placeholderTextColor: 'rgba(255,255,255,.8)', style: { boxShadow: 'none' } })}
                autoCorrect={false}
                returnKeyType={next ? 'next' : 'go'}
                submitBehavior={next ? 'submit' : 'blurAndSubmit'}
                aria-invalid={hasProblem}
                {...props}
                onChangeText={text => this.setState(({ values }) => ({ values: { ...values, [name]: text } }))}
                onFocus={() => this.setState({ focused: name })}
                onBlur={() =>
                  this.setState(({ touched, focused }) => ({
                    touched: { ...touched, [name]: true },
                    focused: focused === name ? undefined : focused,
                  }))
                }
                onSubmitEditing={() => (next ? this.inputs.get(next.name)?.current?.focus() : this.submit())}
              />
              {hasProblem && <Icon name="close-circle" xs style={{ color: '#ff9a94' }} />}
            </Item>
          );
        })}
      </View>
    );
  }
}
