import { convertSnakeCaseKeysToCamelCase } from '@/core/utils';
import { valueIn } from './customGrid/columns';
import { isPdf, webAddressOf } from './weblinkModule/address';

test.each(['First_Name', 'Column 2', 'MEETINGPoint'])('finds the value of the column "%s" in a reply', id => {
  const reply = convertSnakeCaseKeysToCamelCase({ [id]: 'Ada' });
  expect(valueIn(reply, { id, name: '', contentType: 0 })).toBe('Ada');
});

test.each([
  ['https://a.test/?back=https%3A%2F%2Fb.test%2F%3Fx%3D1', 'https://a.test/?back=https%3A%2F%2Fb.test%2F%3Fx%3D1'],
  ['https%3A%2F%2Fa.test%2Fmy%20page', 'https://a.test/my page'],
  ['https://a.test/%E0%A4%A', 'https://a.test/%E0%A4%A'],
  ['javascript:alert(1)', undefined],
  ['file:///etc/hosts', undefined],
  [null, undefined],
])('finds a web address, if any, in the link %p', (url, address) => expect(webAddressOf(url)).toBe(address));

test.each([
  ['https://a.test/Rules.PDF', true],
  ['https://a.test/rules.pdf?download=1', false],
  [undefined, false],
])('checks whether %j is the address of a PDF: %s', (url, expected) => expect(isPdf(url)).toBe(expected));
