import { createNavigatorFactory, StackRouter, useNavigationBuilder } from '@react-navigation/native';
import { memo, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

interface PageProps {
  isOpen: boolean;
  descriptor: { render: () => React.ReactNode };
  ref?: React.Ref<any>;
}

/** A covered page keeps its state, its size and its place, out of sight and reach: it need not be laid out again. */
export const Page = memo(({ isOpen, descriptor, ref }: PageProps) => (
  <View ref={ref} style={[StyleSheet.absoluteFill, styles.page, !isOpen && styles.covered]}>
    {descriptor.render()}
  </View>
));

/** Whether a key or a screen reader has pressed the last button: their clicks have no `detail`, and some rows no click. */
let isByKey = false;
const notePress = ({ detail, isTrusted }: MouseEvent) => {
  if (isTrusted) isByKey = detail === 0;
};
const noteKey = ({ key, target }: KeyboardEvent) => {
  if (['Enter', ' '].includes(key) && !(target as Element).matches('input, textarea')) isByKey = true;
};
window.addEventListener('click', notePress, true);
window.addEventListener('keydown', noteKey, true);

const titleOf = (page: HTMLElement) =>
  [...page.querySelectorAll('h1')].find(title => title.textContent && getComputedStyle(title).visibility === 'visible');

/**
 * Whoever has opened the page by a key hears its title as soon as it has one: the whole page takes the focus. Whoever
 * comes back to it by a key goes on where they were.
 */
function StackPage(props: PageProps) {
  const { isOpen } = props;
  const frame = useRef<HTMLElement>(null);
  const last = useRef<HTMLElement>(null);
  useEffect(() => {
    frame.current?.addEventListener('focusin', ({ target }) => {
      last.current = target as HTMLElement;
    });
  }, []);
  useEffect(() => {
    const page = frame.current;
    if (!isOpen || !page) return;
    const lacksFocus = () => isByKey && !page.contains(document.activeElement);
    const takeFocus = () => {
      // A window keeps it while it is open.
      if (document.activeElement?.closest('[aria-modal]')) return;
      if (lacksFocus()) last.current?.focus({ preventScroll: true });
      if (lacksFocus()) {
        const title = titleOf(page);
        if (!title) return;
        Object.assign(page, { tabIndex: -1, role: 'group', ariaLabel: title.textContent });
        page.focus({ preventScroll: true });
        // Or a click beside the buttons would focus the page too, and the keys no longer scroll what was clicked.
        const release = () => {
          for (const name of ['tabindex', 'role', 'aria-label']) page.removeAttribute(name);
        };
        for (const end of ['pointerdown', 'blur']) page.addEventListener(end, release, { once: true });
      }
      watch.disconnect();
    };
    const watch = new MutationObserver(takeFocus);
    watch.observe(page, { childList: true, subtree: true });
    takeFocus();
    return () => watch.disconnect();
  }, [isOpen]);
  return <Page {...props} ref={frame} />;
}

/** A browser has no use for the headers and gestures of a phone's stack, which are a third of the start's code. */
function Stack(props: Parameters<typeof useNavigationBuilder>[1]) {
  const { state, descriptors, render } = useNavigationBuilder(StackRouter, props);
  return render(
    state.routes.map(({ key }, index) => (
      <StackPage key={key} isOpen={index === state.index} descriptor={descriptors[key]!} />
    )),
  );
}

export const createStack = createNavigatorFactory(Stack);

const styles = StyleSheet.create({
  page: { outlineWidth: 0, outlineStyle: 'solid' },
  covered: { visibility: 'hidden' } as object,
});
