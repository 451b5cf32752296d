// Measures how long it takes from a tap until the page is drawn. The benchmark calls this.
const EMAIL = 'official@demo.test';
/** The pause between two taps. Users read in this time, and the app may prepare the next page. */
const PAUSE = 500;
/** The shortest time in which a user fills in the sign-in page. */
const TYPING = 2000;

/**
 * Waits for the next tap. Returns the milliseconds until the page's frame is drawn, and until its content is drawn. The
 * second time doesn't include the time in which the app waited for replies.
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

/** Opens each page twice, and returns how long that took. `page` must show the sign-in page. */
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
