import { act, fireEvent, screen } from '@testing-library/react-native';
import { ToastHelper } from '@/core/ToastHelper';
import { lastCall, openPage, press } from '@/testing/page';
import { ImagePickerHelper } from '@/ui/components/media/ImagePickerHelper';
import { TeamSettingScreen } from './TeamSettingScreen';

const team = {
  nameVo: { teamName: 'Otters', hasChangeNameRequest: false },
  description: 'We play for fun.',
  autoAcceptMemberRequest: false,
  lookingForPlayers: 0,
};
const write = (label: string, text: string) =>
  act(async () => fireEvent.changeText(screen.getByLabelText(label), text));
const leaveField = (label: string) => act(async () => fireEvent(screen.getByLabelText(label), 'blur'));

test('saves a text when the captain leaves the field or the page', async () => {
  await openPage(TeamSettingScreen, { teamId: 't1' });
  const load = lastCall('loadteamsetting');
  await load.succeed({ viewModel: team });

  await leaveField('Name');
  await write('Name', ' ');
  await leaveField('Name');
  expect(lastCall('changename')).toBeUndefined();
  await write('Name', 'Lynx');
  await leaveField('Name');
  const refused = lastCall('changename');
  expect(refused.input).toEqual({ teamId: 't1', teamName: 'Lynx' });
  await refused.fail(1);

  // The field still shows the refused name, and sends it again. The other fields show what others have saved.
  expect(lastCall('loadteamsetting')).not.toBe(load);
  await lastCall('loadteamsetting').succeed({ viewModel: { ...team, description: 'Beginners welcome.' } });
  screen.getByDisplayValue('Beginners welcome.');
  await leaveField('Name');
  expect(lastCall('changename')).not.toBe(refused);
  expect(lastCall('changename').input).toMatchObject({ teamName: 'Lynx' });

  await write('Description', 'We play to win.');
  screen.unmount();
  expect(lastCall('changeteamdescription').input).toEqual({ teamId: 't1', description: 'We play to win.' });

  // The page has closed, but the user still learns that nothing was saved.
  const toast = jest.spyOn(ToastHelper, 'danger').mockImplementation(() => {});
  await lastCall('changeteamdescription').fail(1);
  expect(toast).toHaveBeenCalledWith(expect.objectContaining({ text: 'Refused' }));
});

test('saves a text that is changed back during a save, and hides the refusal of an earlier text', async () => {
  await openPage(TeamSettingScreen, { teamId: 't1' });
  await lastCall('loadteamsetting').succeed({ viewModel: team });
  const saveDescription = async (text: string) => {
    await write('Description', text);
    await leaveField('Description');
  };

  await saveDescription('We play to win.');
  const first = lastCall('changeteamdescription');
  await saveDescription(team.description);
  await first.succeed({});
  expect(lastCall('changeteamdescription').input).toMatchObject({ description: team.description });
  await lastCall('changeteamdescription').succeed({});

  await saveDescription('We cheat.');
  await lastCall('changeteamdescription').fail(1);
  screen.getByText('Refused');
  await write('Description', '');
  expect(screen.queryByText('Refused')).toBeNull();
});

test('saves each choice at once, and cancels the request for a new name', async () => {
  const options = (...names: string[]) => names.map(name => ({ id: `${name} 1`, name }));
  await openPage(TeamSettingScreen, { teamId: 't1' });
  await lastCall('loadteamsetting').succeed({
    viewModel: {
      ...team,
      nameVo: { teamName: 'Otters', hasChangeNameRequest: true, newNameOfChangeRequest: 'Lynx' },
      enableNetworkAffiliation: true,
      teamAffiliationVo: {
        enableAffiliation: true,
        schoolAffiliationList: options('Arts', 'Law'),
        selectTeamAffiliation: { id: 'Arts 1' },
      },
      teamColorVo: { avaliableTeamColorList: options('Crimson', 'Teal'), selectTeamColor: { id: 'Crimson 1' } },
    },
  });
  for (const [picker, saved, option, path, change] of [
    ['Affiliation', 'Arts', 'Law', 'changeaffiliation', { affiliationId: 'Law 1' }],
    ['Team Color', 'Crimson', 'Teal', 'changeteamcolor', { hexCode: 'Teal 1' }],
    ['Auto Accept Member Requests', 'No', 'Yes', 'changeautoacceptrequest', { autoAcceptMemberRequest: true }],
    [
      'Looking For Players',
      'Please Select',
      'We are looking for players',
      'changeteamlookforplayer',
      { lookingForPlayers: 2 },
    ],
  ] as const) {
    const choose = async () => {
      await act(async () => fireEvent.press(screen.getByRole('combobox', { name: `${picker} ${saved}` })));
      await act(async () => fireEvent.press(screen.getByRole('option', { name: option })));
      screen.getByRole('combobox', { name: `${picker} ${option}` });
    };
    await choose();
    await lastCall(path).fail(1);
    await choose();
    expect(lastCall(path).input).toEqual({ teamId: 't1', ...change });
    await lastCall(path).succeed();
    screen.getByRole('combobox', { name: `${picker} ${option}` });
  }

  screen.getByText('Pending Request: Update team name from Otters to Lynx.');
  await press('Cancel');
  expect(lastCall('cancelchangenamerequest').input).toEqual({ teamId: 't1' });
  await lastCall('cancelchangenamerequest').succeed();
  screen.getByDisplayValue('Otters');
});

test("uploads a picture, and saves it as the team's logo", async () => {
  const files = [{ uri: 'data:image/png;base64,', fileName: 'otter.png' }];
  jest.spyOn(ImagePickerHelper, 'handleUploadPhoto').mockImplementation((_options, onPicked) => onPicked({ files }));
  await openPage(TeamSettingScreen, { teamId: 't1' });
  await lastCall('loadteamsetting').succeed({ viewModel: team });
  await press('Change Logo');
  const { Filedata: file, ...fields } = Object.fromEntries(lastCall('upload').input);
  expect([file.name, fields]).toEqual(['otter.png', { forLogo: '1', folder: '/~/Images/Teams/Uploaded/' }]);
  await lastCall('upload').succeed({ data: ['https://demo.test/otter.png', '/otter.png'] });
  expect(lastCall('changelogo').input).toEqual({ teamId: 't1', logo: '/otter.png' });
});
