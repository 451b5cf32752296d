import { bodyHtml } from './messageBody';

test.each([
  ['First\nsecond', 'First<br>second'],
  [
    '<div><p>a\nb</p><div><img alt="" src="/1.png" ></div></div>',
    '<div><p>a<br>b</p><div><img alt="" src="/1.png" ></div></div>',
  ],
  ['<p>From\nelsewhere</p>', '<p>From\nelsewhere</p>'],
])('typed text keeps its lines: %j', (body, html) => expect(bodyHtml(body)).toBe(html));
