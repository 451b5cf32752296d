import { Component, type ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

export interface PanelProps {
  /** Renders the head of the given panel. A tap on the head should call the panel's `toggle()`. */
  panelHead: (panel: Panel, expanded: boolean) => ReactNode;
  defaultExpanded?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A section whose head shows and hides its body. */
export class Panel extends Component<PanelProps, { panelExpanded: boolean }> {
  state = { panelExpanded: this.props.defaultExpanded ?? true };

  readonly toggle = () => this.setState(({ panelExpanded }) => ({ panelExpanded: !panelExpanded }));

  render() {
    const { panelHead, style, children } = this.props;
    return (
      <View style={style}>
        {panelHead(this, this.state.panelExpanded)}
        {this.state.panelExpanded && children}
      </View>
    );
  }
}
