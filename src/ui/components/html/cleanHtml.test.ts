import { cleanHtml } from './cleanHtml';

test.each([
  [
    '<p style="color:red">Bring <b>water</b> &amp; shoes</p>',
    '<p style="color:red">Bring <b>water</b> &amp; shoes</p>',
  ],
  [
    '<a href="https://a.test/?q=1" onclick="x()" target="_blank">A</a>',
    '<a href="https://a.test/?q=1" target="_blank">A</a>',
  ],
  ['<SCRIPT>alert(1)</SCRIPT>ok<script src=x>', 'ok'],
  ['<img src=x onerror=alert(1)>', '<img>'],
  ['<a href="java\tscript:alert(1)">x</a>', '<a>x</a>'],
  ['<a href="&#106;avascript&colon;alert(1)">x</a>', '<a>x</a>'],
  ['<div style="background:url(javascript:x)">x</div>', '<div>x</div>'],
  ['<scr<script></script>ipt>alert(1)</scr<x>ipt>', /^[^<]*$/],
  ['<svg onload=alert(1)><b>x', ''],
  ['<img title="a>b" src="https://a.test/i.png"/onerror=alert(1)>', '<img title="a>b" src="https://a.test/i.png">'],
  ['1 < 2 <3', '1 &lt; 2 &lt;3'],
  ['<!-- <script> -->text', 'text'],
])('%s', (html, expected) => {
  const cleaned = cleanHtml(html);
  if (expected instanceof RegExp) expect(cleaned).toMatch(expected);
  else expect(cleaned).toBe(expected);
});
