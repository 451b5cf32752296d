import { dayAt } from './dates';
import { DEMO_SCHOOL_ID, SECOND_SCHOOL_ID } from './people';
import { initialsPicture } from './pictures';
import { CURRENT_SEASON } from './programme';
import { between, random, shuffled } from './random';
import type { FitnessClass, Recipient, Widget } from './records';
import { db } from './tables';

const CLASSES: [kind: FitnessClass['kind'], name: string, hour: number, fee: number, schoolId?: string][] = [
  ['fitness', 'Morning Yoga', 7, 0],
  ['fitness', 'Spin', 12, 5],
  ['fitness', 'Strength Basics', 16, 0],
  ['fitness', 'Evening Pilates', 19, 4],
  ['reservation', 'Badminton Court', 14, 0],
  ['reservation', 'Climbing Lane', 18, 3],
  ['fitness', 'Boxing Basics', 17, 0],
  ['fitness', 'Dance Cardio', 12, 0],
  ['fitness', 'Core Express', 13, 0],
  ['fitness', 'Water Aerobics', 9, 6],
  ['fitness', 'Kettlebell Lab', 15, 0],
  ['fitness', 'Stretch and Relax', 20, 0],
  ['fitness', 'Power Cycling', 18, 5],
  ['fitness', 'Trail Running', 8, 0],
  ['fitness', 'Late Stretch', 21, 0, SECOND_SCHOOL_ID],
  ['reservation', 'Squash Court', 17, 2, SECOND_SCHOOL_ID],
];
/** How many of the classes the demo member takes part in. */
const DEMO_MEMBER_CLASSES = 6;

function addClasses() {
  const members = db.members.where(member => member.passwordHash === null).map(member => member.id);
  for (const [index, [kind, name, hour, fee, networkId = DEMO_SCHOOL_ID]] of CLASSES.entries()) {
    const fitnessClass = db.classes.add({
      id: index + 1,
      networkId,
      kind,
      name,
      description: `<p>${name}, one hour. Come ten minutes early.</p>`,
      instructor: kind === 'fitness' ? ['Ines Kimura', 'Theo Rowan'][index % 2]! : '',
      fee,
      logo: initialsPicture(name),
      color: ['#2e7d5b', '#19589b', '#b5452c', '#6a4c93'][index % 4]!,
      surfaceId: db.surfaces.all[index % 3]!.id,
    });
    for (let day = -7; day <= 14; day++) {
      if ((day + index + 70) % 2 === 1) continue;
      const capacity = kind === 'fitness' ? 12 : 4;
      const booked = shuffled(members).slice(0, between(1, capacity));
      db.sessions.add({
        id: db.sessions.nextNumber(),
        classId: fitnessClass.id,
        start: dayAt(day, hour),
        end: dayAt(day, hour + 1),
        capacity,
        memberIds:
          index < DEMO_MEMBER_CLASSES && day % 4 === index % 2 && booked.length < capacity ? ['m1', ...booked] : booked,
        waitlistIds: [],
        checkedInIds: day < 0 ? booked.filter(() => random() < 0.8) : [],
        joinedOn: new Map(),
      });
    }
  }
}

const ANNOUNCEMENTS = [
  ['Semi-finals tomorrow', '<p>The <b>Dodgeball Cup</b> plays its semi-finals in Mark Hall. Bring friends.</p>'],
  ['River Fields may close', '<p>Rain is expected. Watch the status under Facilities.</p>'],
  [
    'Free agents wanted',
    '<p>Three volleyball teams look for players. <a href="https://demo.test/handbook">Read how it works</a>.</p>',
  ],
];

function addAnnouncements() {
  for (const [index, [title, detail]] of ANNOUNCEMENTS.entries()) {
    db.announcements.add({
      id: index + 1,
      networkId: DEMO_SCHOOL_ID,
      posterId: 'm4',
      title: title!,
      detail: detail!,
      postedOn: dayAt(-index * 3 - 1, 9, 30),
    });
  }
}

const WIDGETS: [number, string, string, string, Record<string, unknown>?][] = [
  [1, 'Intramurals', 'outdoor', '#19589b'],
  [6, 'Schedule', 'handbook', '#2e7d5b'],
  [5, 'Facilities', 'mountain', '#6a4c93'],
  [12, 'Leaders', 'club', '#b5452c'],
  [2, 'Fitness', 'fitness', '#c77d0a'],
  [3, 'Clubs', 'club', '#1f7a8c'],
  [15, 'Reservations', 'aquatics', '#3f51b5'],
  [7, 'Announcements', 'message', '#8c2f5b'],
  [13, 'Contact', 'contact', '#37474f'],
  [14, 'FAQ', 'faq', '#4a5a24'],
  [20, 'Trips', 'mountain', '#2e7d5b'],
  [
    11,
    'Handbook',
    'handbook',
    '#19589b',
    { Title: 'Handbook', Url: 'https://demo.test/handbook', OpenInBrowser: false },
  ],
  [9, 'Social', 'twitter', '#1f7a8c', { Url: 'https://demo.test/social' }],
  [8, 'Messages', 'message', '#c77d0a'],
  [16, 'Payments', 'pay', '#6a4c93'],
  [11, 'Rules', 'customContont', '#b5452c', { Title: 'House Rules', Url: 'https://demo.test/rules.pdf' }],
];

function addWidgets() {
  for (const [index, [type, text, logo, backgroundColor, settings = null]] of WIDGETS.entries()) {
    const widget: Widget = {
      id: `w${index + 1}`,
      networkId: DEMO_SCHOOL_ID,
      type,
      text,
      icon: { logo, isUploadedImage: false, backgroundColor },
      settings,
    };
    db.widgets.add(widget);
    if (text === 'Trips') addTrips(widget.id);
  }
}

function addTrips(widgetId: string) {
  const trips = [
    ['Lake Kayaking', 'Boathouse, 9 AM', '<p>Two hours on the water. <b>You must be able to swim.</b></p>'],
    ['Sunrise Hike', 'North gate, 5 AM', '<p>Six kilometres, easy.</p>'],
    ['Cave Weekend', '', '<p>Helmets are provided.</p>'],
  ];
  db.customGrids.add({
    id: widgetId,
    title: 'Outdoor Trips',
    titleColumnIndex: 0,
    columns: [
      { id: 'Trip_Name', name: 'Trip', contentType: 0 },
      { id: 'Meeting Point', name: 'Meeting point', contentType: 0 },
      { id: 'Column 3', name: 'Description', contentType: 1 },
    ],
    items: trips.map(([name, place, text], index) => ({
      id: String(index + 1),
      values: { Trip_Name: name!, 'Meeting Point': place!, 'Column 3': text! },
    })),
  });
}

function addConversations() {
  const addConversation = (
    id: string,
    name: string,
    memberIds: string[],
    lines: [string, string][],
    unread: number,
  ) => {
    db.conversations.add({
      id,
      networkId: DEMO_SCHOOL_ID,
      name,
      creatorId: memberIds[0]!,
      memberIds,
      readOn: new Map([['m1', dayAt(0, 0, -unread * 10 - 5)]]),
    });
    for (const [index, [senderId, text]] of lines.entries()) {
      db.messages.add({
        id: db.messages.nextNumber(),
        conversationId: id,
        senderId,
        text,
        sentOn: dayAt(0, 0, (index - lines.length) * 10),
      });
    }
  };
  addConversation(
    'c1',
    'Game night',
    ['m1', 'm2', 'm6', 'm7'],
    [
      ['m2', 'Game tonight, who is in?'],
      ['m1', 'Me!'],
      ['m6', 'I bring the ball'],
      ['m2', 'Meet at Court 1, fifteen minutes early'],
    ],
    2,
  );
  addConversation(
    'c2',
    '',
    ['m1', 'm4'],
    [
      ['m1', 'Is Field C open again?'],
      ['m4', 'Not yet, look again tomorrow.'],
    ],
    0,
  );
}

function addStaffMessages() {
  const everybody = { tab: 'all', filter: {} };
  const recipients = [
    {
      desc: 'All members',
      type: 3,
      idOrSql: JSON.stringify(everybody),
      count: db.members.where(member => member.memberships.length > 0).length,
      email: '',
      cellPhone: '',
    },
  ] satisfies Recipient[];
  const open = ['sport', 'league', 'division', 'userStatus', 'gender', 'classification', 'suspendStatus'];
  const unset = ['approvedTeams', 'paidTeams', 'teamsBelowMinPlayerReq', 'paidPlayer', 'teamsInPlayoffs', 'enableDate'];
  const filters = {
    season: CURRENT_SEASON,
    ...Object.fromEntries(open.map(name => [name, 'all'])),
    ...Object.fromEntries([...unset, 'forms', 'quizzes', 'playerEligibility'].map(name => [name, -1])),
  };
  const addStaffMessage = (id: string, date: Date, subject: string, body: string, isDraft = false) =>
    db.staffMessages.add({
      id,
      date,
      subject,
      body,
      isDraft,
      recipients,
      filters,
      networkId: DEMO_SCHOOL_ID,
      replyTo: 'staff@demo.test',
      senderId: 'm4',
      excludedIds: [],
      isPushed: true,
    });
  addStaffMessage('sm1', dayAt(-12, 10), 'Welcome back', '<p>The season has begun. <b>Good luck!</b></p>');
  addStaffMessage('sm2', dayAt(-1, 16, 30), 'River Fields closed', 'All games there move to Mark Hall.');
  addStaffMessage('sm3', dayAt(3, 9), 'Semi-finals on Saturday', 'Come and cheer.');
  addStaffMessage('sm4', dayAt(-2, 14), 'Volunteers wanted', 'We need ten helpers for the', true);
  db.distributionLists.add({
    id: 'list1',
    networkId: DEMO_SCHOOL_ID,
    name: 'Everybody',
    recipients,
    excludedIds: [],
  });
}

export function addCampus() {
  addClasses();
  addAnnouncements();
  addWidgets();
  addConversations();
  addStaffMessages();
}
