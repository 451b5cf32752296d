import { createResolver, NO_INHERITED_RULES, type Theme } from './resolve';
import { getTheme } from './theme';

const theme = getTheme();
const resolve = createResolver(theme as Theme);

test('applies several variants to a card, and ignores unknown ones', () => {
  const { style } = resolve('card', { transparent: true, HVpaddingXS: true, unknown: true }, NO_INHERITED_RULES);
  expect(style).toMatchObject({
    shadowOpacity: 0,
    borderWidth: 0,
    marginVertical: 2,
    paddingHorizontal: 10,
    backgroundColor: '#fff',
  });
});

test('applies variants inside variants, in either order', () => {
  expect(resolve('thumbnail', { square: true, small: true }, NO_INHERITED_RULES).style).toMatchObject({
    width: 36,
    borderRadius: 0,
  });
  expect(resolve('button', { bordered: true, danger: true }, NO_INHERITED_RULES).style.backgroundColor).toBe(
    'transparent',
  );
});

test('styles the components inside a variant', () => {
  const inFooter = (props: object) =>
    resolve('body', {}, resolve('footer', props as any, NO_INHERITED_RULES).inheritedRules).inheritedRules;
  expect(resolve('button', { full: true }, inFooter({ withPadding: true })).style).toMatchObject({
    height: 42,
    flex: 1,
  });
  expect(resolve('button', { full: true }, inFooter({})).style.height).toBeUndefined();
  expect(resolve('button', {}, inFooter({ withPadding: true })).style.flex).toBeUndefined();
});

test("prefers a component's own variants to the rules of its surroundings", () => {
  const inButton = resolve('button', {}, NO_INHERITED_RULES).inheritedRules;
  expect(resolve('text', {}, inButton).style).toMatchObject({ color: '#fff', fontWeight: '600' });
  expect(resolve('text', { danger: true }, inButton).style.color).not.toBe('#fff');
});

test.each(Object.keys(theme.button.variants))('shows no white text on a bordered button (variant: %s)', name => {
  const { inheritedRules } = resolve('button', { bordered: true, [name]: true }, NO_INHERITED_RULES);
  expect(resolve('text', {}, inheritedRules).style.color).not.toMatch(/^#fff/i);
});

test('computes each combination of variants only once', () => {
  expect(resolve('text', { xs: true, muted: true }, NO_INHERITED_RULES)).toBe(
    resolve('text', { muted: true, xs: true }, NO_INHERITED_RULES),
  );
});
