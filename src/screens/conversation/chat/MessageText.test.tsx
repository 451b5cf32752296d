import { render, screen } from '@testing-library/react-native';
import { Image } from 'react-native';
import { AppConfig } from '@/core/AppConfig';
import { MessageText } from './MessageText';

test('shows only pictures of the platform, so that no other host learns who reads a message', () => {
  AppConfig.SITE_BASE = 'https://site.test';
  const sources = ['/a.png', 'https://site.test/b.png', '//spy.test/c.png', 'https://site.test.spy.test/d.png'];
  render(<MessageText isOwn html={sources.map(src => `<img src="${src}" alt="[${src}]">`).join('')} />);
  const shown = screen.UNSAFE_getAllByType(Image).map(({ props }) => props.source.uri);
  expect(shown).toEqual(['https://site.test/a.png', 'https://site.test/b.png']);
  screen.getByText('[//spy.test/c.png]');
});
