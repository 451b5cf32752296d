import AsyncStorage from '@react-native-async-storage/async-storage';
import * as SecureStore from 'expo-secure-store';
import { StorageEngine } from './StorageEngine';

const mockSecrets = new Map<string, string>();
jest.mock('expo-secure-store', () => ({
  getItemAsync: jest.fn(async (key: string) => mockSecrets.get(key) ?? null),
  setItemAsync: jest.fn(async (key: string, value: string) => {
    if (Buffer.byteLength(value) > 2048) throw new Error('too long');
    if (!/^[\w.-]+$/.test(key)) throw new Error('bad key');
    mockSecrets.set(key, value);
  }),
  deleteItemAsync: jest.fn(async (key: string) => {
    mockSecrets.delete(key);
  }),
}));

beforeEach(async () => {
  mockSecrets.clear();
  await AsyncStorage.clear();
});

test('stores a record until it is deleted', async () => {
  const version = StorageEngine('VERSION');
  expect(await version.load()).toEqual({});
  await version.save('2.3.3');
  expect(await version.load()).toBe('2.3.3');
  await version.delete();
  expect(await version.load()).toEqual({});
  await AsyncStorage.setItem('VERSION', '{cut');
  await expect(version.load()).rejects.toThrow();
  await version.save(undefined);
  expect(await version.load()).toEqual({});
});

test('runs the operations on one key one after another', async () => {
  const write = jest.mocked(AsyncStorage.setItem).getMockImplementation();
  jest.mocked(AsyncStorage.setItem).mockImplementationOnce(async (key, value) => {
    await new Promise(resolve => setTimeout(resolve, 20));
    return write?.(key, value);
  });
  const record = { name: 'as it was when it was saved' };
  StorageEngine('LIST').save([record]);
  record.name = 'later';
  const add = (entry: string) => StorageEngine('LIST').update(stored => [...stored, entry]);
  await Promise.all([add('one'), add('two')]);
  expect(await StorageEngine('LIST').load()).toEqual([{ name: 'as it was when it was saved' }, 'one', 'two']);

  StorageEngine('LIST').save('late');
  await StorageEngine('LIST').delete();
  expect(await AsyncStorage.getItem('LIST')).toBeNull();
});

test('splits a long record into entries that Android can read', async () => {
  const games = StorageEngine('GAMES');
  const many = Array.from({ length: 90_000 }, (_, id) => ({ id, name: 'Zoë 球' }));
  await games.save(many);
  expect(await games.load()).toEqual(many);
  const entries = await AsyncStorage.multiGet(await AsyncStorage.getAllKeys());
  for (const [, text] of entries) expect(Buffer.byteLength(text ?? '')).toBeLessThan(2_000_000);
  await games.save([]);
  expect(await AsyncStorage.getAllKeys()).toEqual(['GAMES']);
});

describe('secure storage', () => {
  const session = StorageEngine('SESSION', { secure: true });
  const member = { token: 'secret'.repeat(900), name: 'Zoë 球' };

  test('splits a long record into parts that fit, and stores none of them in plain storage', async () => {
    await session.save(member);
    expect(await session.load()).toEqual(member);
    expect(await AsyncStorage.getItem('SESSION')).not.toContain('secret');
    await session.save({ token: 'short' });
    expect(await session.load()).toEqual({ token: 'short' });
    expect(mockSecrets.size).toBe(1);
    await session.delete();
    expect(await session.load()).toEqual({});
    expect(mockSecrets.size).toBe(0);
  });

  test('keeps the old record when a save fails', async () => {
    await session.save(member);
    jest.mocked(SecureStore.setItemAsync).mockRejectedValueOnce(new Error('no'));
    await expect(session.save({ token: 'x'.repeat(5000) })).rejects.toThrow('no');
    expect(await session.load()).toEqual(member);
  });

  test('moves a record from plain storage to the secure store when it is saved again', async () => {
    await AsyncStorage.setItem('SESSION', JSON.stringify({ token: 'plain' }));
    expect(await session.load()).toEqual({ token: 'plain' });
    await session.save({ token: 'plain' });
    expect(await AsyncStorage.getItem('SESSION')).not.toContain('plain');
  });
});
