// How a room is furnished and decorated, and the slots in which a player keeps rooms for later.
import { ERRORS } from './errors.js';
import { donationOf } from './activities/museum.js';
import { needs } from './needs.js';
import { checkText, FLAGS, rules, takeStep } from './players.js';
import { prepares } from './prepared.js';
import { isoDateOfPast } from './records.js';
import { readBytes } from './tables.js';
import { countOf, EQUIPMENT, infoOf, kingBonus } from './things.js';
import { addressOfUpload, dropUpload, keepUpload } from './social/uploads.js';

const NO_CASE = -1;
export const PLAIN_CASE = 50001; // everybody has it
const FURTHEST = 2000;

/** The layers that share a limit, what may stand there, and the limit's name in the king bonus. */
const GROUPS = [
  [['overWallPlacements'], ['ItemInfoOverWall'], 'overWallPlaceNum'],
  [['ceilingPlacements'], ['ItemInfoCeiling'], 'ceilingPlaceNum'],
  [
    ['smallObjBehindObjPlacements', 'smallObjPlacements', 'smallObjFrontPlacements'],
    ['ItemInfoSmallObj', 'ItemInfoMaterial'],
    'smallObjPlaceNum',
  ],
];
const LAYERS = GROUPS.flatMap(([layers]) => layers);

/** For the keys of calls. */
export const LAYOUT = `{${LAYERS.map((layer) => `${layer}: [[int]]?`).join(', ')}}`;
export const EQUIPMENTS =
  `{${[...Object.values(EQUIPMENT), 'objX', 'tableX'].map((name) => `${name}: int`).join(', ')}}`;

needs({ own: { layouts: [], partyLayouts: [] } });

const wrong = ({ refuse }) => refuse(ERRORS.GENERAL, 'そのようには配置できません。');

function readPlacement(game, types, [id, x, y, caseId, , inverted]) {
  const { type } = infoOf(game, id);
  const isInRoom = Math.abs(x) <= FURTHEST && Math.abs(y) <= FURTHEST;
  if (!types.includes(type) || !isInRoom) wrong(game);
  const shownIn = type === 'ItemInfoMaterial' ? caseId ?? NO_CASE : NO_CASE;
  if (shownIn !== NO_CASE) infoOf(game, shownIn, 'ItemInfoCase');
  return [id, x, y, shownIn, shownIn, inverted === 1 ? 1 : 0];
}

/** `limits` has the most pieces of each group, as a king bonus does; without it any number will do. */
function readLayout(game, sent, limits) {
  const layout = {};
  for (const [layers, types, limit] of GROUPS) {
    for (const layer of layers) {
      layout[layer] = (sent[layer] ?? []).map((one) => readPlacement(game, types, one));
    }
    if (layers.flatMap((layer) => layout[layer]).length > limits?.[limit]) {
      game.refuse(ERRORS.GENERAL, `配置できるのは${limits[limit]}個までです。`);
    }
  }
  return layout;
}

function readEquipments(game, sent) {
  const { player, refuse } = game;
  const { placeTableAsObj, placeObjAsTable } = kingBonus(game);
  const swapped = {
    objId: placeTableAsObj && 'ItemInfoTable',
    tableId: placeObjAsTable && 'ItemInfoObj',
  };
  const equipments = {};
  for (const [usual, place] of Object.entries(EQUIPMENT)) {
    const { id, type, needLv } = infoOf(game, sent[place]);
    equipments[place] = id;
    if (id === player.equipments[place]) continue;
    if (type !== usual && type !== swapped[place]) wrong(game);
    if (needLv > player.level) refuse(ERRORS.GENERAL, `レベル${needLv}から使えます。`);
  }
  const shift = (x) => Math.max(0, Math.min(x, rules.layouts.furnitureShift));
  return { ...equipments, objX: shift(sent.objX), tableX: 0 - shift(-sent.tableX) };
}

/** A material needs no piece in the bag, but the museum's leave. One case shows any number. */
function checkHeld(game, layout, equipments) {
  const placements = Object.values(layout).flat();
  const worn = equipments ? Object.values(EQUIPMENT).map((place) => equipments[place]) : [];
  const cases = placements.map(([, , , id]) => id).filter((id) => id !== NO_CASE && id !== PLAIN_CASE);
  const needed = new Map([...worn, ...cases].map((id) => [id, 1]));
  for (const [id] of placements) needed.set(id, (needed.get(id) ?? 0) + 1);
  const held = (id) => {
    return game.world.isMaterial(id) ? donationOf(game, id)?.decoPlaceNum ?? 0 : countOf(game, id);
  };
  const missing = [...needed].map(([id, num]) => [id, num - held(id), null]).filter(([, num]) => num > 0);
  if (missing.length) game.refuse(ERRORS.NO_ITEM, 'アイテムがたりません。', missing);
}

/** A room as the game has sent it, checked and in the form in which it is kept. */
export function readRoom(game, layout, equipments, limits) {
  const room = {
    decoLayout: readLayout(game, layout, limits),
    ...(equipments && { equipments: readEquipments(game, equipments) }),
  };
  checkHeld(game, room.decoLayout, room.equipments);
  return room;
}

export function decorate(game, layout, equipments) {
  const room = readRoom(game, layout, equipments, kingBonus(game));
  Object.assign(game.player, room);
  if (Object.values(room.decoLayout).flat().length) takeStep(game, FLAGS.layoutDeco);
}

// Slots.

const slotsOf = ({ player }, isParty) => player.own[isParty ? 'partyLayouts' : 'layouts'];
const slotCount = (game) => game.world.versions.baseMaxRoomLayout + kingBonus(game).maxRoomLayout;
const shown = (game, slot) => slot && { ...slot, thumbnail: addressOfUpload(game, slot.thumbnail) };

export function savedLayouts(game, partyEventId) {
  const list = (isParty) => Array.from({ length: slotCount(game) }, (_, index) => {
    return shown(game, slotsOf(game, isParty)[index]) ?? null;
  });
  return { partyEventId, layouts: list(false), partyLayouts: list(true) };
}

function readName(game, name) {
  if (!name) game.refuse(ERRORS.GENERAL, '名前を入力してください');
  return checkText(game, name, rules.layouts.name);
}

export function saveLayout(game, isParty, eventId, index, name, equipments, layout, thumbnail) {
  deleteLayout(game, isParty, eventId, index);
  const slot = {
    index,
    name: readName(game, name),
    ...readRoom(game, layout, equipments, isParty ? undefined : kingBonus(game)),
    thumbnail: keepUpload(game, thumbnail),
    saved: isoDateOfPast(game.now),
  };
  slotsOf(game, isParty)[index] = slot;
  return shown(game, slot);
}

export function renameLayout(game, isParty, eventId, index, name) {
  const slot = slotsOf(game, isParty)[index] ?? game.refuse(ERRORS.GENERAL, 'そのデータはありません。');
  slot.name = readName(game, name);
}

export function deleteLayout(game, isParty, eventId, index) {
  if (index < 0 || index >= slotCount(game)) {
    game.refuse(ERRORS.ROOM_LAYOUT_IS_FULL, `保存できるのは${slotCount(game)}個までです。`);
  }
  const slots = slotsOf(game, isParty);
  if (slots[index]) dropUpload(game, slots[index].thumbnail);
  slots[index] = null;
}

// Past the checks: a prepared player may be one who no longer has all of it.
prepares('layouts', (game, rooms) => rooms.forEach(({ name, saved, thumbnail, ...room }, index) => {
  const picture = readBytes(`thumbnails/${thumbnail}`).toString('base64');
  slotsOf(game, false)[index] = {
    index, name,
    equipments: { objX: 0, tableX: 0, ...room.equipments },
    decoLayout: readLayout(game, room.decoLayout),
    thumbnail: keepUpload(game, `data:image/jpg;base64,${picture}`),
    saved: isoDateOfPast(saved),
  };
}));
