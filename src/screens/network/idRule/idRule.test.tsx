import { act, fireEvent, screen } from '@testing-library/react-native';
import { TextInput } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { ToastHelper } from '@/core/ToastHelper';
import { calls, lastCall, openPage, press } from '@/testing/page';
import { ScanCodeRuleScreen } from '../scanCodeRule/ScanCodeRuleScreen';
import { SwipeCardRuleScreen } from '../swipeCardRule/SwipeCardRuleScreen';
import { type Draft, detailsOfSelection, draftOf, invalidField } from './draft';

jest.useFakeTimers();

const CARD = '%AB12^CD?;345=67?+8?';
const network = { name: 'Hill' };

test.each([
  ['by its position', {}, { start: '10', length: '3', theChar: ';', endOnChar: '=' }],
  ['by its position from the end', { isFromEnd: true }, { start: '10', length: '3' }],
  ['by the character before it', { startType: 1 }, { fromCharLength: '3', theChar: ';' }],
])('describes the selected ID on a card %s', (_name, change, details) => {
  const draft = { ...draftOf('swipeCardRule'), ...change };
  expect(detailsOfSelection(draft, CARD, 10, 13)).toEqual(expect.objectContaining(details));
});

test('leaves the character before the ID empty when the selection is at the start', () =>
  expect(detailsOfSelection(draftOf('scanCodeRule'), 'X12', 0, 1)).toMatchObject({ theChar: '', endOnChar: '1' }));

const character = { startType: 1, endType: 2 };
test.each<[string, Partial<Draft>, ReturnType<typeof invalidField>]>([
  ['nothing is entered', {}, 'Length'],
  ['the length is 0', { details: { start: '3', length: '0' } }, 'Length'],
  ['the length is for another type of start', { startType: 1, details: { theChar: ';', length: '5' } }, 'Length'],
  ['only a length is entered', { details: { length: '5' } }, undefined],
  ['the start is 0, counted from the end', { isFromEnd: true, details: { start: '0', length: '5' } }, 'Start'],
  ['the start character is missing', character, 'TheChar'],
  ['there are two start characters', { ...character, details: { theChar: 'AB' } }, 'TheChar'],
  ['there is one start character', { ...character, details: { theChar: ';' } }, undefined],
  ['there are two end characters', { endType: 1, details: { endOnChar: '=;' } }, 'TheChar'],
  ['a track has no length of its own', { isByTrack: true, details: { length: '5' } }, 'Length'],
])('validates a rule for student IDs when %s', (_name, change, field) =>
  expect(invalidField({ ...draftOf('swipeCardRule'), ...change })).toBe(field),
);

describe('page for ID rules', () => {
  const toast = jest.spyOn(ToastHelper, 'danger');
  /** The rule that is saved on the server. */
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
  const enterSample = (name: string, text: string) => {
    fireEvent.changeText(screen.getByLabelText(name), text);
    fireEvent(screen.getByLabelText(name), 'submitEditing');
  };
  const select = (name: string, start: number, end: number) => {
    fireEvent(screen.getByLabelText(name), 'selectionChange', { nativeEvent: { selection: { start, end } } });
    act(() => void jest.advanceTimersByTime(500));
  };

  test('moves the focus to the box for the whole card when tracks are turned off', async () => {
    await open(<SwipeCardRuleScreen route={route} />, { swipeCardRule: { swipeCardRuleDetails: { fromTrack: '1' } } });
    fireEvent(screen.getByLabelText('Read Data By Track'), 'valueChange', false);
    const { contexts } = jest.mocked(TextInput.prototype.focus).mock;
    expect(contexts.at(-1).props.accessibilityLabel).toBe('Swipe Card Rule');
  });

  test('saves a rule for one track, and keeps what others have changed', async () => {
    const details = { theChar: 'a', length: '7', fromTrack: '0', fromEnd: '0' };
    await open(<SwipeCardRuleScreen route={route} />, {
      swipeCardRule: { id: 9, swipeCardRuleType: 0, swipeCardRuleEndType: 0, swipeCardRuleDetails: details },
    });
    enterSample('Swipe Card Rule', '%OLD?');
    // In browsers, the new card may be typed before the last one.
    enterSample('Swipe Card Rule', `${CARD}%OLD?`);
    expect(screen.root).toHaveTextContent(/2\. Swipe your card\.3\. Select your student id .*\.4\. Click button/);
    fireEvent(screen.getByLabelText('Read Data By Track'), 'valueChange', true);
    expect(screen.root).toHaveTextContent(
      /3\. Select the text box .*\.4\. Select your student id .*\.5\. Click button/,
    );
    expect(screen.getByLabelText('Track 3')).toHaveDisplayValue('+8?');
    select('Track 2', 1, 4);
    expect(screen.getByText('345')).toBeOnTheScreen();
    // Somebody else has changed the character since the page was opened.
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
        id: 9,
        swipeCardRuleType: 0,
        swipeCardRuleEndType: 0,
        swipeCardRuleDetails: { ...others, fromTrack: '2', fromTrackStart: '1', fromTrackLength: '3' },
      },
    });
    await lastCall('config').fail(1);
    await save();
    expect(calls.filter(({ path }) => path === '/v4/networks/configswipecardrule')).toHaveLength(2);
  });

  test.each([
    ['scanCodeRule', ScanCodeRuleScreen, 'Scan QR/Bar Code Rule', {}],
    ['swipeCardRule', SwipeCardRuleScreen, 'Swipe Card Rule', { fromTrack: '0' }],
  ])(
    'saves everything that was entered for a "%s", but only if it has a start character',
    async (name, Page, box, track) => {
      const choose = (picker: string, option: string) => {
        fireEvent.press(screen.getByRole('combobox', { name: new RegExp(`^${picker}`) }));
        fireEvent.press(screen.getByRole('option', { name: option }));
      };
      const rule = (startType: number, endType: number, details: object) => ({
        [name]: { id: 9, [`${name}Type`]: startType, [`${name}EndType`]: endType, [`${name}Details`]: details },
      });
      await open(<Page route={route} />, rule(2, 2, {}));
      enterSample(box, 'ID:00123;X');
      expect(screen.getByText('00123')).toBeOnTheScreen();
      choose('Start From', 'From a certain character');
      choose('End On', 'By Length');
      choose('Length', '4');
      fireEvent(screen.getByLabelText('Read From End'), 'valueChange', true);
      for (const text of [':', '']) fireEvent.changeText(screen.getByLabelText('The Character'), text);
      await press('Save');
      expect(toast).toHaveBeenCalled();
      expect(lastCall('config')).toBeUndefined();
      fireEvent.changeText(screen.getByLabelText('The Character'), 'D');
      await save();
      const details = { theChar: 'D', fromCharLength: '4', fromEnd: '1', ...track };
      expect(lastCall(`/v4/networks/config${name.toLowerCase()}`).input).toEqual({
        schoolId: 'n1',
        ...rule(1, 0, details),
      });
    },
  );

  test('stays open and can save again when something is entered while a save is pending', async () => {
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
