import { AppConfig } from '@/core/AppConfig';
import { cleanHtml } from './cleanHtml';

AppConfig.SITE_BASE = 'https://site.test';

test.each([
  [
    '<p style="color:red">Bring <b>water</b> &amp; shoes</p>',
    '<p style="color:red">Bring <b>water</b> &amp; shoes</p>',
  ],
  ['<a href="https://a.test/?q=1" onclick="x()" target="_top">A</a>', '<a href="https://a.test/?q=1">A</a>'],
  ['<a href="#rules">Rules</a><a name="rules"></a>', '<a href="#rules">Rules</a><a id="rules"></a>'],
  ['<SCRIPT>alert(1)</SCRIPT>ok<script src=x>', 'ok'],
  ['<img src=x onerror=alert(1)>', '<img>'],
  ['<a href="java\tscript:alert(1)">x</a>', '<a>x</a>'],
  ['<a href="&#106;avascript&colon;alert(1)">x</a>', '<a>x</a>'],
  ['<div style="background:url(javascript:x)">x</div>', '<div>x</div>'],
  ['<scr<script></script>ipt>alert(1)</scr<x>ipt>', /^[^<]*$/],
  ['<svg onload=alert(1)><b>x', ''],
  ['<img title="a>b" src="https://a.test/i.png"/onerror=alert(1)>', '<img title="a>b" src="https://a.test/i.png">'],
  [
    '<a href="/rules">A</a><img src=" //a.test/i.png">',
    '<a href="https://site.test/rules">A</a><img src="https://a.test/i.png">',
  ],
  ['1 < 2 <3', '1 &lt; 2 &lt;3'],
  ['<!-- <script> -->text', 'text'],
  ['<a href="&#99999999;javascript:x">x</a>', '<a>x</a>'],
  ['<!DOCTYPE html><?xml:namespace prefix = o /><p><![if !vml]>Wow <!<![endif]></p>', '<p>Wow &lt;!</p>'],
  ['<scr<!x>ipt>alert(1)</script>x', 'x'],
  ['<html><head><style>#box{color:red}</style></head><p id="box">x', '<style>#box{color:red}</style><p id="box">x'],
  ['<style>@import "//a.test"</style><style>p{background:u\\72l(//a.test)}</style>x', 'x'],
  ['<sty<style>p{}</style>le>x</style><p style="background:url&lpar;//a.test)">y', '<style>p{}</style><p>y'],
  [
    'See <iframe src="//video.test/embed/1?a=1" marginheight="0" width="100%">old</iframe> now',
    'See <div><a href="https://video.test/embed/1?a=1">video.test</a></div> now',
  ],
  ['<embed src=https://a.test/x>text', '<div><a href="https://a.test/x">a.test</a></div>text'],
  ['<video src="/a.mp4">text', '<div><a href="https://site.test/a.mp4">site.test</a></div>text'],
  ['<video controls><source src="https://a.test/1">No</video>', '<div><a href="https://a.test/1">a.test</a></div>No'],
  ['<iframe src="https://count.test" height="0"></iframe><iframe style="display: none" src="//b.test"></iframe>x', 'x'],
  ['<script>write("<iframe src=https://a.test>")</script>x', 'x'],
])('removes only unsafe markup from %s', (html, expected) => {
  const cleaned = cleanHtml(html);
  if (expected instanceof RegExp) expect(cleaned).toMatch(expected);
  else expect(cleaned).toBe(expected);
});
