import { code128 } from './code128';

/** These bars were checked with a scanner. */
test.each([
  ['TM70001', '2112142133111131233121311131412122222221221131412331112'],
  ['12345678', '2112321122321311233311212411121331212331112'],
  ['a\t1', '2112141211243111411421121141311232211131232331112'],
  ['学号', ''],
])('converts the text %j to a barcode’s bars and gaps', (text, widths) => expect(code128(text).join('')).toBe(widths));
