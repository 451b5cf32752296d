// How long a tap takes until its page is drawn, measured on a walk through the app: called by the benchmark.
const EMAIL = 'official@demo.test';
/** Between two taps a person reads, and the app may get ready for the next one. */
const PAUSE = 500;
/** The least that somebody takes to fill in the sign-in. */
const TYPING = 2000;

/**
 * Waits for the next tap; gives the milliseconds until the page's frame is drawn, and until what it shows is drawn,
 * less the time in which the app waited for replies.
 */
async function measureTap([frame, content]) {
  const isSeen = name => {
    const found = document.evaluate(`//*[text()="${name}" or @aria-label="${name}"]`, document.body, null, 7);
    for (let index = 0; index < found.snapshotLength; index++) {
      if (found.snapshotItem(index).checkVisibility({ visibilityProperty: true })) return true;
    }
  };
  const nextFrame = () => new Promise(drawn => requestAnimationFrame(() => setTimeout(drawn)));
  performance.clearResourceTimings();
  const { timeStamp: start } = await new Promise(tapped => {
    addEventListener('click', tapped, { capture: true, once: true });
  });
  const times = [];
  for (const name of [frame, content]) {
    do await nextFrame();
    while (!isSeen(name));
    times.push(performance.now() - start);
  }
  let [waited, until] = [0, start];
  for (const { initiatorType, startTime, responseEnd } of performance.getEntriesByType('resource')) {
    if (!/fetch|xmlhttprequest/.test(initiatorType) || responseEnd < until) continue;
    waited += responseEnd - Math.max(startTime, until);
    until = responseEnd;
  }
  return { frame: times[0], content: times[1] - waited };
}

/** Walks through the app twice; gives what each page's first and second opening took. The page shows the sign-in. */
export async function measureNavigation(page) {
  const times = {};
  const text = name => page.getByText(name, { exact: true }).locator('visible=true').first();
  const tab = name => page.getByRole('tab', { name, exact: true }).locator('visible=true').last();
  const back = page.getByRole('button', { name: 'Back' }).locator('visible=true');
  const tap = async target => {
    await target.click();
    await page.waitForTimeout(PAUSE);
  };
  async function open(name, target, frame, content) {
    await target.waitFor();
    const opening = page.evaluate(measureTap, [frame, content]);
    await target.click();
    times[name] = [...(times[name] ?? []), await opening];
    await page.waitForTimeout(PAUSE);
  }

  await page.getByPlaceholder('Email').fill(EMAIL);
  await page.getByPlaceholder('Password').fill('sandbox');
  await page.waitForTimeout(TYPING);
  await open('Network', text('Login with Email & Password'), 'Chat', 'Intramurals');
  for (let round = 0; round < 2; round++) {
    await open('Home', tab('Home'), 'Discover', 'Upcoming Game');
    await open('Events', tab('Events'), 'MON', 'Regular Games');
    await open('Chat', tab('Chat'), 'Conversation List', 'No Conversations');
    await open('Me', tab('Me'), 'Messages', 'Jordan Vance');
    await open('Network', tab('Network'), 'Facilities', 'Intramurals');

    await tap(tab('Home'));
    await open('Team', text('Midnight Lynx'), 'Roster', 'Regular Games');
    await tap(back);
    await tap(text('Co-Rec Volleyball'));
    await open("League's schedule", tab('Schedule'), 'Standings', 'Regular Games');
    await tap(back);

    await tap(tab('Network'));
    await tap(text('Schedule'));
    await tap(text('Midnight Herons'));
    await tap(tab('Admin/Ref'));
    await open('Live score sheet', text('Live Scoresheet'), 'PTS', 'Kaya Okafor');
    for (let page = 0; page < 3; page++) await tap(back);
  }
  return times;
}
