// Cheats, for those who work on the game. They go past the most that a player may have, and stop at 0.
import { action, enter, query } from '../../game/action.js';
import { isGrownUp, levelUp } from '../../game/care.js';
import { ERRORS } from '../../game/errors.js';
import { noteVisit } from '../../game/social/histories.js';
import { pay } from '../../game/shops/money.js';
import { noParties, partyData, slotOf, slotRecord } from '../../game/events/parties.js';
import { HOUR, kmoneyOf, MINUTE } from '../../game/players.js';
import { DATES, isoDate, isoDateOfPast } from '../../game/records.js';
import { countOf, EQUIPMENT, giveAll, infoOf, useUp } from '../../game/things.js';
import { currentWork } from '../../game/activities/work.js';

export const isForDevelopment = true;

const PROPERTIES = ['tolmi', 'kmoney', 'mile', 'friendPoint', 'medal', 'kingPoint', 'memoriesPoint'];
const SLOT_TICKET = 30002;
const MOST = 1_000_000_000;
const LAST_DATE = Date.parse('2099-12-01');

const unknown = ({ refuse }, name) => refuse(ERRORS.GENERAL, `${name}は変更できません。`);
const checkDate = (game, date) => (date >= 0 && date <= LAST_DATE ? date : unknown(game, 'その日時に'));

function addProperty(game, name, num) {
  const { player } = game;
  if (!PROPERTIES.includes(name)) unknown(game, name);
  if (name === 'kmoney' && num < 0) return void pay(game, name, Math.min(-num, kmoneyOf(player)));
  const field = name === 'kmoney' ? 'freeKmoney' : name;
  player[field] = Math.max(0, Math.min(player[field] + num, MOST));
}

function addItem(game, id, num) {
  infoOf(game, id);
  if (num > 0) giveAll(game, [[id, num]]);
  else if (game.player.items[id]) useUp(game, id, Math.min(-num, countOf(game, id)));
}

/** The date is the whole server's, in whole seconds as the game reads it. */
function moveDate(call, date) {
  const moved = isoDate(checkDate(enter(call), date));
  call.setDate(Date.parse(moved));
  return moved;
}

function randomEquipments(game) {
  const { player, world, pick } = game;
  const owned = Object.values(player.items).filter(([, num]) => num > 0).map(([id]) => world.info(id));
  for (const [type, place] of Object.entries(EQUIPMENT)) {
    const choices = owned.filter((info) => info?.type === type);
    if (choices.length) player.equipments[place] = pick(choices).id;
  }
  return player.equipments;
}

function endInSlot(game, name) {
  slotOf(game)[name] = isoDateOfPast(game.now);
  return slotRecord(game);
}

export const rpc = {
  'addProperty(text, int)': action(addProperty),
  'addItem(int, int)': action(addItem),
  'addSlotTicket(int)': action((game, num) => addItem(game, SLOT_TICKET, num)),
  'addLevel(int)': action((game, levels) => {
    while (levels-- > 0 && !isGrownUp(game)) levelUp(game);
  }),
  'setTalkPoint(int)': action(({ player }, points) => void (player.talkPoint = Math.max(0, points))),
  'updateDate(text, number)': action((game, name, date) => {
    game.player[DATES.includes(name) ? name : unknown(game, name)] = checkDate(game, date);
  }),

  'setDate(number)': moveDate,
  'addDate(int, int)': (call, hours, minutes) => moveDate(call, call.now + hours * HOUR + minutes * MINUTE),
  resetDate(call) {
    enter(call);
    call.setDate();
  },

  getCerts: query(({ player }) => player.certs),
  'clearCerts([int])': query(({ player }, ids) => {
    player.certs = player.certs.filter((id) => !ids.includes(id));
  }),
  randomEquipments: query(randomEquipments),
  endWork: query((game) => Object.assign(currentWork(game), { endDate: isoDateOfPast(game.now) })),

  leaveGuest: query((game) => endInSlot(game, 'guestLeaveDate')),
  cleanRoom: query((game) => endInSlot(game, 'availableDate')),
  deletePartyData: query((game) => {
    game.player.own.party = noParties();
    return partyData(game);
  }),
  'deletePartyEventData(int)': query(({ player: { own: { party } } }, id) => {
    if (id === -1) Object.assign(party, { events: {}, guests: {} });
    delete party.events[id];
  }),
  createVisitorHistories: query((game) => game.world.neighbours.forEach(({ id }, i) => {
    noteVisit(game, id, 'STROKE');
    if (i % 3 === 0) noteVisit(game, id, 'PRESENT');
  })),
};

export const pages = {
  /** The administration: everybody's record, where "#/userData/" and his id lead. */
  tamvelo({ state }) {
    const escape = (text) => text.replace(/[&<>"]/g, (character) => `&#${character.charCodeAt(0)};`);
    const records = Object.values(state.players ?? {}).map(({ notificationConfig, ...player }) => {
      return `<h2 id="/userData/${player.id}">${player.id} ${escape(player.userName)}</h2>` +
        `<pre>${escape(JSON.stringify(player, null, 1))}</pre>`;
    });
    return `<!doctype html><meta charset="utf-8"><title>ユーザーデータ</title>${records.join('')}`;
  },
};
