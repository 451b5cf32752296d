import { Component, type ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

export interface PanelProps {
  /** Draws the head, whose tap calls `toggle()` of the panel it is given. */
  panelHead: (panel: Panel, expanded: boolean) => ReactNode;
  defaultExpanded?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A section with a head that folds its body in and out. */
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
