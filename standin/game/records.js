// Players in the form in which the game reads them.
import { isJobOffered, kmoneyOf, materialsOf, rules } from './players.js';

/** Those that change records tell too. */
export const DATES = ['friendBadgeExpire', 'happyFlowerExpire', 'hideAdExpire', 'hideBannerExpire',
  'lastFourkomaBonus', 'lastFourkomaShare', 'lastPhotoBonus', 'lastRewardVideoAvailable',
  'nextStrokeable', 'nextStrokePowerRecovery', 'availablePetitFriendBadge', 'availableFreeTravel',
  'availableReplaceGift', 'availableFreeTolmi', 'availableFreeRecovery',
  'availableShortenMakeItem'];
const OTHER_DATES = ['kmoneyTravelDate', 'accessed', 'created', 'bottaShopCreateAt',
  'textInputRestriction'];

/** What one may know of others. */
const PUBLIC = [
  'id', 'personId', 'pomulName', 'userName', 'message', 'friendMessage', 'personality', 'level',
  'exp', 'shopLevel', 'atelierLevel', 'travelLevel', 'hungry', 'clean', 'fatigue', 'kingPoint',
  'flags', 'certs', 'items', 'wishItemIds', 'wishItemNum', 'equipments', 'decoLayout',
  'hidePartyRoom', 'actionRestriction', 'accessed', 'created', 'maxFriendNum',
];

/** Whole seconds; whoever waits for it must not come too early. */
export const isoDate = (ms) => {
  return new Date(Math.ceil(ms / 1000) * 1000).toISOString().replace('.000', '');
};

/** For what has happened, which must not seem to lie ahead. */
export const isoDateOfPast = (ms) => isoDate(Math.floor(ms / 1000) * 1000);

/** Bit n is in byte n / 8, the lowest one first. */
export function bits(numbers) {
  const bytes = Buffer.alloc(Math.floor(Math.max(-1, ...numbers) / 8) + 1);
  for (const number of numbers) bytes[number >> 3] |= 1 << (number & 7);
  return bytes.toString('base64');
}

const isLight = ({ request }) => request['x-light-data'] === 'true';

function onTheWire(player, call) {
  const { own, items, ...record } = player;
  for (const name of [...DATES, ...OTHER_DATES]) {
    if (typeof record[name] === 'number') record[name] = isoDate(record[name]);
  }
  if (record.flags) record.flags = bits(record.flags);
  if (record.certs) record.certs = bits(record.certs);
  if (!isLight(call)) record.items = items;
  return record;
}

export function socialNames({ accounts }, { personId }) {
  const { twitterName, facebookName, mixiName } = accounts.people[personId] ?? {};
  return { twitter: twitterName, facebook: facebookName, mixi: mixiName ?? rules.neighboursOnMixi[personId] };
}

export const selfRecord = (call, { player, world }) => ({
  ...onTheWire(player, call),
  workRanks: Object.fromEntries(Object.entries(player.workRanks).filter(([id]) => {
    return isJobOffered({ player, world }, Number(id));
  })),
  kmoney: kmoneyOf(player),
  materialNum: materialsOf(player, world),
  socialNames: socialNames(call, player),
});

/** Another player, as this one sees him. Whom else he blocks or likes is his own business. */
export function otherRecord(call, { player, players }, other) {
  const known = PUBLIC.filter((name) => name in other).map((name) => [name, other[name]]);
  const ofViewer = (ids = []) => ids.filter((id) => other.id === player.id || id === player.id);
  // A neighbour keeps no list of those who play here: he is the friend of whoever says so.
  const friends = Object.values(players).filter(({ friendIds }) => friendIds.includes(other.id));
  const isFriend = other.id === player.id || player.friendIds.includes(other.id);
  return {
    ...onTheWire(Object.fromEntries(known), call),
    ...(!isFriend && { friendMessage: '' }),
    friendIds: [...new Set([...other.friendIds, ...friends.map(({ id }) => id)])],
    blacklistIds: ofViewer(other.blacklistIds),
    favoUserIds: ofViewer(other.favoUserIds),
    socialNames: socialNames(call, other),
    relationship: relationship(player, other.id),
  };
}

export function relationship(player, otherId) {
  const relation = player.own.relations[otherId];
  if (!relation) return null;
  return {
    userId: player.id,
    targetId: otherId,
    stroked: isoDate(relation.stroked),
    nextStrokeable: isoDate(relation.nextStrokeable),
    favo: relation.favo ?? 0,
  };
}
