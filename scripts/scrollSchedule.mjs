// Measures how the schedule scrolls when it holds a whole season. The benchmark calls this.
const FRAMES = 240;

/** Loads all days of the season, page by page. */
async function wholeSeason(request) {
  const { origin } = new URL(request.url());
  const { 'content-length': _length, ...headers } = await request.allHeaders();
  const filter = {
    schoolId: request.postDataJSON().entityId,
    viewMode: 3,
    startDate: '2000-01-01',
    selectedDate: '2099-01-01',
  };
  const days = [];
  for (let pageIndex = 1; days.length === (pageIndex - 1) * 10; pageIndex++) {
    const body = JSON.stringify({ ...filter, pageIndex });
    const reply = await fetch(`${origin}/v3/intramurals/searchgames`, { method: 'POST', headers, body });
    days.push(...((await reply.json()).data ?? []));
  }
  return days;
}

/**
 * Scrolls the list twice, by `speed` pixels in each frame. The first run measures the time of each frame. The second
 * run counts blank frames, in which a row is missing somewhere in the middle of the list.
 */
async function scroll({ speed, frames }) {
  const list = document.querySelector('[data-measured]');
  const { left, top, bottom, width } = list.getBoundingClientRect();
  const nextFrame = () => new Promise(resolve => requestAnimationFrame(resolve));
  async function fromTop(afterFrame) {
    list.scrollTop = 0;
    for (let wait = 0; wait < 30; wait++) await nextFrame();
    for (let count = 0; count < frames; count++) {
      list.scrollTop += speed;
      await nextFrame();
      afterFrame();
    }
  }

  const times = [];
  let before = performance.now();
  await fromTop(() => {
    times.push(performance.now() - before);
    before = performance.now();
  });
  times.shift();
  times.sort((one, other) => one - other);

  const isMissing = y => (document.elementFromPoint(left + width / 3, y)?.clientHeight ?? 1e9) > (bottom - top) / 2;
  let blank = 0;
  await fromTop(() => {
    for (let y = top + 40; y < bottom; y += 20) {
      if (!isMissing(y)) continue;
      blank++;
      break;
    }
  });
  const [median, slowest] = [times[frames / 2], times.at(-1)].map(Math.round);
  return { speed, median, slowest, dropped: times.filter(time => time > 25).length, blank };
}

/** Marks the list of games. Returns false while there is none. */
function markList() {
  const isList = element => element.clientHeight > 100 && element.scrollHeight > element.clientHeight * 20;
  const list = [...document.querySelectorAll('*')].find(isList);
  list?.setAttribute('data-measured', '');
  return Boolean(list);
}

/** `page` must show a school's home page, with another tab than the schedule. */
export async function scrollSchedule(page, speeds = [20, 60, 150]) {
  let games = 0;
  await page.route('**/intramurals/default/schedule*', async route => {
    const reply = await route.fetch();
    const json = await reply.json();
    json.data.viewModel.scheduledGames = await wholeSeason(route.request());
    games = json.data.viewModel.scheduledGames.flatMap(day => [
      ...(day.regularGames ?? []),
      ...(day.playoffGames ?? []),
    ]).length;
    await route.fulfill({ response: reply, json });
  });
  await page.getByRole('tab', { name: 'Schedule', exact: true }).click();
  await page.waitForFunction(markList);
  const runs = [];
  for (const speed of speeds) runs.push(await page.evaluate(scroll, { speed, frames: FRAMES }));
  return { games, runs };
}
