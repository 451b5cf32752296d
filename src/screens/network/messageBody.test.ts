import { bodyHtml } from './messageBody';

test.each([
  ['First\nsecond', 'First<br>second'],
  [
    '<div><p>a\nb</p><div><img alt="" src="/1.png" ></div></div>',
    '<div><p>a<br>b</p><div><img alt="" src="/1.png" ></div></div>',
  ],
  ['Coach <coach@demo.test>\n\nA<B', 'Coach &lt;coach@demo.test><br><br>A&lt;B'],
  ['<b>Hi</b> if A<B & C>D <Enter>', '<b>Hi</b> if A&lt;B & C>D &lt;Enter>'],
  ['<b>Closed</b>\n<a href="/x">More</a>', '<b>Closed</b><br><a href="/x">More</a>'],
  ['<html><body class="a"><p>From<o:p></o:p>', '<html><body class="a"><p>From<o:p></o:p>'],
  ['<p>From\nelsewhere</p>', '<p>From\nelsewhere</p>'],
])('converts the message body %j to markup', (body, html) => expect(bodyHtml(body)).toBe(html));
