import { act, fireEvent, screen } from '@testing-library/react-native';
import { TextInput } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { ToastHelper } from '@/core/ToastHelper';
import { calls, lastCall, openPage, press } from '@/testing/page';
import { ScanCodeRuleScreen } from '../scanCodeRule/ScanCodeRuleScreen';
import { SwipeCardRuleScreen } from '../swipeCardRule/SwipeCardRuleScreen';
import { type Draft, detailsOfSelection, draftOf, uselessField } from './draft';

jest.useFakeTimers();

const CARD = '%AB12^CD?;345=67?+8?';
const network = { name: 'Hill' };

test.each([
  ['from the start', {}, { start: '10', length: '3', theChar: ';', endOnChar: '=' }],
  ['from the end', { isFromEnd: true }, { start: '10', length: '3' }],
  ['after a character', { startType: 1 }, { fromCharLength: '3', theChar: ';' }],
])('a selection describes the ID %s', (_name, change, details) => {
  const draft = { ...draftOf('swipeCardRule'), ...change };
  expect(detailsOfSelection(draft, CARD, 10, 13)).toEqual(expect.objectContaining(details));
});

test('a selection at the start has no character before it', () =>
  expect(detailsOfSelection(draftOf('scanCodeRule'), 'X12', 0, 1)).toMatchObject({ theChar: '', endOnChar: '1' }));

const character = { startType: 1, endType: 2 };
test.each<[string, Partial<Draft>, ReturnType<typeof uselessField>]>([
  ['nothing chosen', {}, 'Length'],
  ['no characters', { details: { start: '3', length: '0' } }, 'Length'],
  ['the other kind’s length', { startType: 1, details: { theChar: ';', length: '5' } }, 'Length'],
  ['from the first character on', { details: { length: '5' } }, undefined],
  ['from the end, and nothing before it', { isFromEnd: true, details: { start: '0', length: '5' } }, 'Start'],
  ['no character', character, 'TheChar'],
  ['two characters', { ...character, details: { theChar: 'AB' } }, 'TheChar'],
  ['one character', { ...character, details: { theChar: ';' } }, undefined],
  ['two characters at the end', { endType: 1, details: { endOnChar: '=;' } }, 'TheChar'],
  ['a track’s own fields', { isByTrack: true, details: { length: '5' } }, 'Length'],
])('a rule that can never find an ID is known by its field: %s', (_name, change, field) =>
  expect(uselessField({ ...draftOf('swipeCardRule'), ...change })).toBe(field),
);

describe('a rule that is tried and saved', () => {
  const toast = jest.spyOn(ToastHelper, 'danger');
  /** What the server holds. */
  let savedRule: object;
  const replyWithRule = () => lastCall('screen').succeed({ network, ...savedRule });
  const open = async (page: React.ReactElement, rule: object) => {
    savedRule = rule;
    await openPage(page);
    await replyWithRule();
  };
  const save = async () => {
    await press('Save');
    await replyWithRule();
  };
  const route = { params: { navParams: { networkId: 'n1' } } };
  const sampleOf = (name: string, text: string) => {
    fireEvent.changeText(screen.getByLabelText(name), text);
    fireEvent(screen.getByLabelText(name), 'submitEditing');
  };
  const select = (name: string, start: number, end: number) => {
    fireEvent(screen.getByLabelText(name), 'selectionChange', { nativeEvent: { selection: { start, end } } });
    act(() => void jest.advanceTimersByTime(500));
  };

  test('of a card, whose box waits for the next one', async () => {
    await open(<SwipeCardRuleScreen route={route} />, { swipeCardRule: { swipeCardRuleDetails: { fromTrack: '1' } } });
    fireEvent(screen.getByLabelText('Read Data By Track'), 'valueChange', false);
    const { contexts } = jest.mocked(TextInput.prototype.focus).mock;
    expect(contexts.at(-1).props.accessibilityLabel).toBe('Swipe Card Rule');
  });

  test('of a card, read by tracks', async () => {
    const details = { theChar: 'a', length: '7', fromTrack: '0', fromEnd: '0' };
    await open(<SwipeCardRuleScreen route={route} />, {
      swipeCardRule: { id: 9, swipeCardRuleType: 0, swipeCardRuleEndType: 0, swipeCardRuleDetails: details },
    });
    sampleOf('Swipe Card Rule', '%OLD?');
    // A browser's cursor may stand before the last card.
    sampleOf('Swipe Card Rule', `${CARD}%OLD?`);
    fireEvent(screen.getByLabelText('Read Data By Track'), 'valueChange', true);
    expect(screen.getByLabelText('Track 3')).toHaveDisplayValue('+8?');
    select('Track 2', 1, 4);
    expect(screen.getByText('345')).toBeOnTheScreen();
    // Somebody else has changed the character meanwhile.
    const others = { ...details, theChar: 'b' };
    savedRule = {
      swipeCardRule: { id: 9, swipeCardRuleType: 0, swipeCardRuleEndType: 0, swipeCardRuleDetails: others },
    };
    await press('Save');
    await save();
    expect(calls.filter(({ path }) => path === '/v4/networks/configswipecardrule')).toHaveLength(1);
    expect(lastCall('config').input).toEqual({
      schoolId: 'n1',
      swipeCardRule: {
        ...{ id: 9, swipeCardRuleType: 0, swipeCardRuleEndType: 0 },
        swipeCardRuleDetails: { ...others, fromTrack: '2', fromTrackStart: '1', fromTrackLength: '3' },
      },
    });
    await lastCall('config').fail(1);
    await save();
    expect(calls.filter(({ path }) => path === '/v4/networks/configswipecardrule')).toHaveLength(2);
  });

  test('of a code; a character that it goes by must be there', async () => {
    await open(<ScanCodeRuleScreen route={route} />, {
      scanCodeRule: { scanCodeRuleType: 1, scanCodeRuleEndType: 2, scanCodeRuleDetails: { theChar: ':' } },
    });
    sampleOf('Scan QR/Bar Code Rule', 'ID:00123;X');
    expect(screen.getByText('00123')).toBeOnTheScreen();
    fireEvent.changeText(screen.getByLabelText('The Character'), '');
    await press('Save');
    expect(toast).toHaveBeenCalled();
    fireEvent.changeText(screen.getByLabelText('The Character'), 'D');
    await save();
    expect(lastCall('/v4/networks/configscancoderule').input.scanCodeRule.scanCodeRuleDetails).toEqual({
      theChar: 'D',
      fromEnd: '0',
    });
  });

  test('what is entered while a save is on its way keeps the page open, with its button', async () => {
    const goBack = jest.spyOn(NavigationService, 'goBack').mockImplementation();
    await open(<ScanCodeRuleScreen route={route} />, {
      scanCodeRule: { scanCodeRuleType: 1, scanCodeRuleEndType: 2, scanCodeRuleDetails: { theChar: ':' } },
    });
    await save();
    fireEvent.changeText(screen.getByLabelText('The Character'), 'D');
    for (const closings of [0, 1]) {
      await lastCall('config').succeed();
      act(() => void jest.advanceTimersByTime(3000));
      expect(goBack).toHaveBeenCalledTimes(closings);
      if (!closings) await save();
    }
    await press('Save');
    expect(calls.filter(({ path }) => path.includes('config'))).toHaveLength(2);
    expect(lastCall('config').input.scanCodeRule.scanCodeRuleDetails.theChar).toBe('D');
  });
});
