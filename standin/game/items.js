// The item catalogue, from the tables in data/items. Each file is one class of items.
import { dateMs, startAndEnd } from './calendar.js';
import { filesOf, readTable, words } from './tables.js';

const ROOM_POINTS = 'お部屋ポイント';
/** No screen shows it. What leaves a place empty has it, as the valentine room offers nothing without one. */
const NAMELESS = '';
const MORE_IN_ROOM = 30015;

const LASTING = /^ItemInfo(Wall|Floor|Table|Obj|Clothes|Cd|SmallObj|OverWall|OverFloor|Ceiling|Event)$/;
/** Whether it's to wear, place or keep, and not to eat or use up. */
export const lasts = ({ type }) => LASTING.test(type);

/** What the class of an item makes of the columns that only its own table has. */
const KINDS = {
  ItemInfoFood: (row) => ({
    addHungry: row.add, maxHungry: 100, needHungry: row.need, addExp: row.exp,
    personalityId: 0, script: row.script ?? '',
  }),
  ItemInfoBath: (row) => ({
    addClean: row.add, maxClean: 100, needNotClean: row.need, addExp: row.exp,
    subFatigue: -row.fatigue, script: row.script,
  }),
  ItemInfoClothes: (row) => ({ swfName: row.look }),
  ItemInfoCd: (row) => ({ mp3: row.mp3 }),
  ItemInfoFloor: furniture,
  ItemInfoWall: furniture,
  ItemInfoTable: furniture,
  ItemInfoObj: furniture,
  ItemInfoSmallObj: (row) => ({
    ...(row.flat === 'ひろい' ? deco(row, 180, 60) : deco(row, 56, 56)), overfloor: Boolean(row.flat),
  }),
  ItemInfoOverWall: (row) => deco(row, 100, 90),
  ItemInfoCeiling: (row) => deco(row, 120, 60),
  ItemInfoMaterial: (row, { gains }) => ({
    icon: row.icon, materialType: row.class, limitNum: 99, noGive: row.class === 2 && !row.bonus,
    strongBlur: row.icon.endsWith('_strong_blur'), bonus: museumSteps(row, gains),
  }),
  ItemInfoRecipe: recipe,
  ItemInfoWishRecipe: recipe,
  ItemInfoExchange: (row) => ({ exchangeTolmi: row.tolmi }),
  ItemInfoEvent: (row) => ({
    eventName: row.event, icon: row.icon, swfName: row.look, itemType: row.kind,
  }),
  ItemInfoRare: (row) => ({ icon: row.icon }),
  ItemInfoGuestCard: (row) => ({ guestId: row.guest }),
  ItemInfoCase: (row) => ({
    swfName: row.look, offsetX: 0, offsetY: 0, iconSize: row.size, selectSceneOffsetX: 0,
  }),
  ItemInfoPurchase: (row) => ({ index: row.id - 31000 }),
  ItemInfoVipShop: (row) => ({ index: row.id - 33000 }),
  ItemInfoGift: (row, { id }) => ({ giftItemId: id(row.gift) }),
};

function furniture(row) {
  return { swfName: row.look, offsetX: row.x ?? 0, offsetY: row.y ?? 0, immovable: row.look === 'none' };
}

function deco(row, width, height) {
  return {
    swfName: row.look, offsetX: 0, offsetY: 0, width, height,
    touchAreaOffsetX: 0, touchAreaOffsetY: 0, enableCustomTouchArea: false,
  };
}

function recipe(row, { id, gains, now, seasons }) {
  return {
    unlockLevel: row.level, makeItemId: id(row.make), needMin: row.min, needTolmi: row.cost,
    addExp: row.exp, availableTimes: row.times, needItems: gains(row.needs),
    ...(row.season && startAndEnd(row.season, now, seasons)),
  };
}

/** "5:DECO 20:テディベア": five pieces, then twenty. */
function museumSteps(row, gains) {
  let places = 0;
  return words(row.bonus).map((step, i) => {
    const [, num, what] = /^(\d+):(.+)$/.exec(step);
    const [bonus] = gains(`${what}×1`);
    if (bonus[0] === MORE_IN_ROOM) ++places;
    const placableNum = bonus[0] === MORE_IN_ROOM ? places : 0;
    return { id: i + 1, num: Number(num), bonus, placableNum };
  });
}

/** "300" is tolmi, "20K" K-money, "真珠×3" something rare. */
function prices(price, gains) {
  if (typeof price === 'string' && price.endsWith('K')) return { priceKmoney: parseInt(price, 10) };
  if (typeof price === 'string') return { priceRareItems: gains(price) };
  return { priceTolmi: price ?? 0 };
}

/** Names in the tables lead to ids: "トルミ", "ケース(木)", "[レシピ]おかしの家", or the id itself. */
function finder(rows) {
  const ids = new Map();
  const file = (name, id) => ids.has(name) || ids.set(name, id);
  const counters = ['ItemInfoPurchase', 'ItemInfoVipShop'];
  for (const { type, id, name, make } of rows) {
    if (type === 'ItemInfoCase') file(`ケース(${name})`, id);
    else if (make) file(`[レシピ]${make}`, id);
    else if (!counters.includes(type)) file(name, id);
    ids.set(String(id), id);
  }
  return (name) => {
    const id = ids.get(String(name));
    if (id === undefined) throw new Error(`data/items has no "${name}"`);
    return id;
  };
}

/** The game's search compares letter by letter, and a keyboard may make "サボテン" of "さぼてん", or "りぼん" of
 * "リボン". */
function inKana(word) {
  const moved = (letters, by) => word.replace(letters, (one) => String.fromCharCode(one.charCodeAt(0) + by));
  return [word, moved(/[ぁ-ゖ]/g, 0x60), moved(/[ァ-ヶ]/g, -0x60)];
}

export function catalogue(now, seasons) {
  const rows = filesOf('items').flatMap((file) => {
    const type = file.replace('.txt', '');
    return readTable(`items/${file}`).map((row) => ({ type, ...row }));
  });
  const id = finder(rows);
  /** "いと×3 さとう×1" as lists of an item, a number and no date. */
  const gains = (text) => words(text).map((gain) => {
    const [, name, num] = /^(.+)×(\d+)$/.exec(gain);
    return [id(name), Number(num), null];
  });
  const colours = readTable('colours.txt');
  const paramNames = [...readTable('params.txt').map(({ name }) => name), NAMELESS];
  const series = new Map(readTable('series.txt').map((one) => [one.name, one]));
  const rowOf = new Map(rows.map((row) => [row.id, row]));
  const twin = rows.find((row) => rowOf.get(row.id) !== row);
  if (twin) throw new Error(`"${twin.name}" and "${rowOf.get(twin.id).name}" have the same id, ${twin.id}`);
  const searchTags = [];
  const tagIndex = (tag) => {
    if (!searchTags.includes(tag)) searchTags.push(tag);
    return searchTags.indexOf(tag);
  };

  const look = (row) => {
    // A recipe is found by what belongs to the thing that it makes.
    const made = row.make ? rowOf.get(id(row.make)) : row;
    const group = series.get(made.series);
    if (made.series && !group) throw new Error(`series.txt has no "${made.series}"`);
    const colour = colours.find(({ name }) => name === made.colour);
    if (made.colour && !colour) throw new Error(`colours.txt has no "${made.colour}"`);
    const names = [made.name, row.series ?? '']; // in which the game looks by itself
    const tags = new Set([...words(group?.tags), ...words(made.tags), ...names].flatMap(inKana));
    return {
      name: made.name,
      series: row.series ?? '', // a recipe is no piece of the series to be collected
      releaseDate: group ? dateMs(group.date) : null,
      ':sc': colour?.id ?? 0,
      ':st': [...tags].filter((tag) => !names.includes(tag)).map(tagIndex),
      tagIndexes: group ? [paramNames.indexOf(group.param)] : [],
      paramMap: group && !row.make ? {
        ...Object.fromEntries([group.param, ...words(group.also)]
          .map((param) => [paramNames.indexOf(param), 5 + 3 * (made.lv ?? 1)])),
        [paramNames.indexOf(ROOM_POINTS)]: made.lv ?? 1,
      } : row.look === 'none' ? { [paramNames.indexOf(NAMELESS)]: 0 } : {},
    };
  };
  const specials = new Map(readTable('special_scripts.txt').map((one) => [
    id(one.item), { script: one.script, relationItems: words(one.with).map(id) },
  ]));
  const entry = (row) => ({
    type: row.type,
    id: row.id,
    ...look(row),
    explain: row.explain ?? '',
    unlockShopLevel: row.shop ?? 0,
    rare: row.rare ?? Math.floor((row.lv ?? 0) / 2), // the thanks for a present go by it
    appearRate: 100,
    needLv: row.lv ?? 0,
    ...prices(row.price, gains),
    ...KINDS[row.type]?.(row, { id, gains, now, seasons }),
    ...specials.get(row.id),
  });
  const itemInfoMap = Object.fromEntries(rows.map((row) => [row.id, entry(row)]));
  const colors = colours.map((one) => ({ ...one, rgb: parseInt(one.rgb, 16) }));
  return { id, gains, table: { itemInfoMap, paramNames, searchTags, colors } };
}
