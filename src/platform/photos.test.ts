import { convertFormDataAsync } from 'expo/src/winter/fetch/convertFormData';
import { photoForm } from './photos';

test('creates a form that phones can send for a photo', async () => {
  jest.spyOn(globalThis, 'fetch').mockResolvedValue(new Response('pixels'));
  const form = await photoForm({ uri: 'file:///a/b.jpg', fileName: 'me.jpg' }, { folder: '/x/' });
  const sent = new TextDecoder().decode((await convertFormDataAsync(form, 'edge')).body);
  expect(sent).toMatch(
    /name="Filedata"; filename="me.jpg"\r\ncontent-type: image\/jpeg\r\n\r\npixels\r\n--edge.*name="folder"\r\n\r\n\/x\//s,
  );
});
