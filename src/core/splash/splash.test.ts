import { AppConfig } from '../AppConfig';
import { ApiService } from '../api/ApiService';
import { keepLoadingSettings } from './splash';

test('start-up settings that failed to load are asked for until they have come', () => {
  jest.useFakeTimers();
  const post = jest.spyOn(ApiService, 'post');
  post.mockImplementationOnce((_path, _input, _onSuccess, onFailure) => onFailure?.({ code: 1, message: 'off' }));
  post.mockImplementation((_path, _input, onSuccess) => onSuccess?.({ siteBase: 'https://site.test' }));
  keepLoadingSettings();
  jest.advanceTimersByTime(60 * 60 * 1000);
  expect(post).toHaveBeenCalledTimes(2);
  expect(AppConfig.SITE_BASE).toBe('https://site.test');
  jest.useRealTimers();
});
