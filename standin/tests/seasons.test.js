// Seasons turn at midnight in Japan, also for a game that has fetched its tables on the evening before.
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { dayOf, isDuring, isOpen, msOf, period } from '../game/calendar.js';
import { stripOf } from '../game/events/bonuses.js';
import { readJson } from '../game/tables.js';
import { world } from '../game/world.js';

const SECOND = 1000;
const first = Date.parse('2021-06-02T15:00:00+09:00');

/** All lists whose entries come and go, by what they hold. */
function listsOf({ tables, versions, jobs, outings, valentine }) {
  const { campaign, certInfo2, noticeInfo, itemInfo2 } = tables;
  return {
    jobs, outings,
    souvenirs: outings.map((one) => ({ id: one.id, start: one.eventGiftStartDate, end: one.eventGiftEndDate })),
    recipes: Object.values(itemInfo2.itemInfoMap).filter(({ makeItemId }) => makeItemId !== undefined),
    certificates: certInfo2.certInfoList,
    notices: noticeInfo.noticeInfoList,
    banners: noticeInfo.myRoomBannerList,
    themes: versions.uiInfoList.map((one) => ({ id: one.infoBanner, ...one })),
    campaigns: campaign.campaignList.map((one) => ({ id: one.name, ...one })),
    contests: campaign.roomContests,
    collabs: campaign.collabList.map((one) => ({ id: one.id, ...one.period })),
    strokeMiles: campaign.strokeMileCampaigns.map((one) => ({ id: 0, ...one.period })),
    levelUps: campaign.levelupCampaigns.map((one) => ({ id: 0, ...one })),
    valentine: [{ id: 0, ...valentine }],
  };
}
const isOn = (one, now) => (one.durations ? isOpen(one, now) : isDuring(one, now));
const openAt = (now, here) => Object.fromEntries(Object.entries(listsOf(here)).map(([name, list]) => {
  return [name, list.filter((one) => isOn(one, now)).map(({ id }) => id)];
}));

test('what begins or ends at midnight does so at once, whenever the tables were fetched', () => {
  const times = [...Object.values(listsOf(world(first))).flat(), period(readJson('valentine.json').season, first)]
    .filter(({ durations }) => !(durations?.length > 1)) // those are hours
    .flatMap(({ durations: [time] = [], ...one }) => {
      const { start, startDate = start, end, endDate = end } = time ?? one;
      return [msOf(startDate), Math.round(msOf(endDate) / 60_000) * 60_000];
    });
  const midnights = [...new Set(times)].filter((time) => time > first && time < first + 366 * 86_400_000);
  assert.ok(midnights.length >= 10);
  for (const midnight of midnights) {
    const now = midnight + SECOND;
    assert.deepEqual(openAt(now, world(midnight - 60 * SECOND)), openAt(now, world(now)), new Date(midnight).toISOString());
  }
});

test('what is made for the valentine event tells of its next time, not of its last', () => {
  const { id } = world(first).item('ハートのチョコ箱');
  const { startDate } = listsOf(world(first)).recipes.find(({ makeItemId }) => makeItemId === id);
  assert.equal(startDate, Date.parse('2022-02-01T00:00:00+09:00'));
});

test('no daily strip comes again within days, also where the season turns', () => {
  const titles = Array.from({ length: 366 }, (_, i) => stripOf(dayOf(first) + i).title);
  assert.deepEqual(titles.filter((title, i) => titles.slice(i + 1, i + 10).includes(title)), []);
});
