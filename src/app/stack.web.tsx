import { createNavigatorFactory, StackRouter, useNavigationBuilder } from '@react-navigation/native';
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

interface PageProps {
  isOpen: boolean;
  descriptor: { render: () => React.ReactNode };
}

/** A covered page keeps its state, its size and its place, out of sight and reach: it need not be laid out again. */
export const Page = memo(({ isOpen, descriptor }: PageProps) => (
  <View style={[StyleSheet.absoluteFill, !isOpen && styles.covered]}>{descriptor.render()}</View>
));

/** A browser has no use for the headers and gestures of a phone's stack, which are a third of the start's code. */
function Stack(props: Parameters<typeof useNavigationBuilder>[1]) {
  const { state, descriptors, render } = useNavigationBuilder(StackRouter, props);
  return render(
    state.routes.map(({ key }, index) => (
      <Page key={key} isOpen={index === state.index} descriptor={descriptors[key]!} />
    )),
  );
}

export const createStack = createNavigatorFactory(Stack);

const styles = StyleSheet.create({ covered: { visibility: 'hidden' } as object });
