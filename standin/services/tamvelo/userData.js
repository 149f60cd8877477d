// The player's own record and what he does every day; other players' records.
import { action, enter, query } from '../../game/action.js';
import * as care from '../../game/care.js';
import { ERRORS } from '../../game/errors.js';
import { joinCollab } from '../../game/events/bonuses.js';
import { remember } from '../../game/social/histories.js';
import {
  FLAGS, CHALLENGES, challengeDone, checkText, findOther, MINUTE, others, realPlayer,
  recoverTalkPoints, rules,
} from '../../game/players.js';
import { otherRecord, relationship, selfRecord, socialNames } from '../../game/records.js';
import { talk } from '../../game/talk.js';
import { equip } from '../../game/things.js';
import { giveStarterItems } from '../../game/events/valentine.js';
import { removeWish, wish, wishAll } from '../../game/social/wishes.js';
import { useWonder } from '../../game/wonders.js';

const SPECIAL = ['tekipomul', 'kuragepomul'];
const MOST = 100;

/** A call that answers with the players whom it picks, at most as many as it was asked for. */
const people = (choose) => (call, ...given) => {
  const game = enter(call);
  return choose(game, ...given).slice(0, MOST).map((one) => otherRecord(call, game, one));
};
const atMost = (limit) => Math.max(0, Math.min(limit, MOST));
/** Those without a name haven't begun yet: each logout leaves one. */
const strangers = (game) => others(game).filter(({ id, userName }) => {
  const { friendIds, blacklistIds } = game.player;
  return userName && !SPECIAL.includes(id) && !friendIds.includes(id) && !blacklistIds.includes(id);
});
const withIds = (game, ids) => others(game).filter(({ id }) => ids.includes(id));

function listed(name, check) {
  const add = query((game, id) => {
    const list = game.player[name];
    if (list.includes(findOther(game, id).id)) return;
    check?.(game);
    list.push(id);
  });
  const remove = query(({ player }, id) => {
    player[name] = player[name].filter((one) => one !== id);
  });
  return [add, remove];
}
const [addBlacklist, removeBlacklist] = listed('blacklistIds', ({ player, refuse }) => {
  if (player.blacklistIds.length >= rules.most.blocks) {
    refuse(ERRORS.GENERAL, `アクセスブロックできるのは${rules.most.blocks}人までです。`);
  }
});
const [addFavoUser, removeFavoUser] = listed('favoUserIds');

const rename = (name) => query((game, text) => {
  const before = game.player[name];
  if (!text) game.refuse(ERRORS.GENERAL, '名前が入力されていません。');
  game.player[name] = checkText(game, text, rules.most.name);
  return before;
});

function notify({ player }, device, token, ...switches) {
  const names = ['workEnd', 'present', 'information', 'friendRequest', 'makeItemEnd', 'reminder'];
  const known = player.notificationConfig?.tokenMap;
  player.notificationConfig = {
    tokenMap: device ? { ...known, [device]: token } : { ...known },
    ...Object.fromEntries(names.map((name, i) => [name, switches[i]])),
  };
}

const wishes = ({ player }) => [player.wishItemIds, player.wishItemNum];

/** By the item. What is wished for already isn't a deed. */
const wishedNums = ({ player }) => {
  return Object.fromEntries(player.wishItemIds.map((id, at) => [id, player.wishItemNum[at]]));
};

function wishMany(game, ids) {
  const before = wishedNums(game);
  const told = wishAll(game, ids);
  const added = Object.entries(wishedNums(game)).filter(([id, num]) => before[id] !== num);
  if (added.length) remember(game, 'WishItems', { wishItemIds: Object.fromEntries(added) });
  return told;
}

function dropWishes(game, ids) {
  for (const id of game.player.wishItemIds.filter((one) => ids.includes(one))) {
    removeWish(game.player, id);
    remember(game, 'WishItem', { wishItemId: id, wishNum: 0 });
  }
}

const anyone = (game, id) => (id === game.player.id ? game.player : findOther(game, id));

export const rpc = {
  getSelf(call) {
    const game = enter(call);
    game.player.accessed = call.now;
    recoverTalkPoints(game);
    return selfRecord(call, game);
  },
  'getOther(text)'(call, id) {
    const game = enter(call);
    const found = [game.player, ...others(game)].find((one) => one.id === id);
    return found && otherRecord(call, game, found);
  },
  'getOthers([text])': people((game, ids) => withIds(game, ids)),
  getFriends: people((game) => withIds(game, game.player.friendIds)),
  getBlacklistUsers: people((game) => withIds(game, game.player.blacklistIds)),
  getStrokeableFriends: people((game) => {
    return withIds(game, game.player.friendIds).filter((one) => care.isStrokeable(game, one));
  }),
  /** Who has waited longest comes first, so that a short round leads somewhere else each day. */
  'getStrokeable(int)': people((game, limit) => {
    const lastStroked = ({ id }) => game.player.own.relations[id]?.stroked ?? 0;
    return [...strangers(game), ...withIds(game, game.player.friendIds)]
      .filter((one) => care.isStrokeable(game, one))
      .sort((a, b) => lastStroked(a) - lastStroked(b))
      .slice(0, atMost(limit));
  }),
  'getNearLevelUsers(int)': people((game, limit) => {
    const distance = ({ level }) => Math.abs(level - game.player.level);
    return strangers(game).sort((a, b) => distance(a) - distance(b)).slice(0, atMost(limit));
  }),
  'findByUserName(text, int)': people((game, name, limit) => {
    return others(game).filter(({ userName }) => userName === name).slice(0, atMost(limit));
  }),
  /** All who are on mixi know each other there. */
  getSocialFriendUsers(call) {
    const isOnMixi = (one) => Boolean(socialNames(call, one).mixi);
    return people((game) => (isOnMixi(game.player) ? others(game).filter(isOnMixi) : []))(call);
  },
  getWorkTravelCandidates: people((game) => strangers(game).filter(({ level }) => level > 5)),

  getFriendIds: (call) => enter(call).player.friendIds,
  'getCounter(text)': (call, id) => {
    const game = enter(call);
    const { talk: talks, ...counter } = anyone(game, id).own?.counter ?? {};
    return counter;
  },
  'getUserItems(text)'(call, id) {
    const game = enter(call);
    const player = anyone(game, id);
    return [player.items, ...wishes({ player })];
  },
  'getWishItems(text)'(call, id) {
    const game = enter(call);
    return wishes({ player: anyone(game, id) });
  },
  getStrokePower(call) {
    const { player, now } = enter(call);
    const next = player.nextStrokePowerRecovery ?? now + rules.minutes.strokePower * MINUTE;
    return [player.strokePower, next];
  },

  'addBlacklist(text)': addBlacklist,
  'removeBlacklist(text)': removeBlacklist,
  'addFavoUser(text)': addFavoUser,
  'removeFavoUser(text)': removeFavoUser,
  'removeFriend(text)': query((game, id) => {
    game.player.friendIds = game.player.friendIds.filter((one) => one !== id);
    const friend = realPlayer(game, id);
    if (friend) friend.friendIds = friend.friendIds.filter((one) => one !== game.player.id);
  }),
  'setInviteUserId(text)': query((game, id) => {
    if (!realPlayer(game, id)) game.refuse(ERRORS.NO_USER_DATA, 'そのユーザーはいません。');
    return (game.player.own.invitedBy ??= id);
  }),
  'updateCollabUserId(int, text?)': query(joinCollab),

  'updateUserName(text)': rename('userName'),
  'updatePomulName(text)': rename('pomulName'),
  'updateMessage(text, flag)': action((game, message, isForFriendsToo) => {
    game.player.message = checkText(game, message, rules.most.message);
    if (isForFriendsToo) game.player.friendMessage = message;
    challengeDone(game, CHALLENGES.message);
  }),
  'updateFriendMessage(text)': action((game, message) => {
    game.player.friendMessage = checkText(game, message, rules.most.message);
  }),
  'updateKiyakuVersion(int)': query(({ player, world }, version) => {
    player.kiyakuVersion = Math.min(version, world.versions.kiyakuVersion);
  }),
  'updateActionRestriction(object)': query(({ player, refuse }, restriction) => {
    const { presentMinLevel, friendRequestMinLevel, accessBlockNum } = restriction;
    const numbers = [presentMinLevel, friendRequestMinLevel, accessBlockNum];
    if (numbers.some((one) => !(Number.isInteger(one) && one >= 1 && one <= 999))) {
      refuse(ERRORS.GENERAL, '1から999までの数を入力してください。');
    }
    player.actionRestriction = { presentMinLevel, friendRequestMinLevel, accessBlockNum };
  }),
  'updateNotificationConfig(text?, text?, flag, flag, flag, flag, flag, flag)': query(notify),
  'setHidePartyRoom(flag)': query(({ player }, hide) => void (player.hidePartyRoom = hide)),
  'setShowValentineRoom(flag)': action(({ player }, show) => {
    player.flags = player.flags.filter((flag) => flag !== FLAGS.hideValentineRoom);
    if (!show) player.flags.push(FLAGS.hideValentineRoom);
  }),

  'eat(int)': action(care.eat),
  'bath(int)': action(care.bathe),
  stroke: action(care.strokeSelf),
  'strokeOther(text)': action(care.strokeOther, (changes, other, { player }) => {
    return { ...changes, relationship: relationship(player, other.id) };
  }),
  friendPointRecovery: action(care.recoverByFriendPoints),
  freeRecovery: action(care.recoverForFree),
  freeTolmi: action(care.takeFreeTolmi),
  expandHideBannerExpire: action(care.hideBannerLonger),

  'equip2({itemInfoId: int, swapTableObj: flag?, withUpdatePosition: flag?, positionX: int?})':
    query(equip),
  'useFushigi(int, flag)': action(useWonder, (changes, shop) => [changes, shop ?? null]),
  addV2018Items: action(giveStarterItems),
  'wish(int, int)': action((game, id, num) => {
    const before = wishedNums(game)[id];
    wish(game, id, num);
    challengeDone(game, CHALLENGES.wish);
    if (num !== before) remember(game, 'WishItem', { wishItemId: id, wishNum: num });
  }),
  'wishItems([int])': action(wishMany, (changes, told, game) => [changes, ...wishes(game), told]),
  'removeWish(int)': query((game, id) => dropWishes(game, [id])),
  'removeWishItems([int])': query((game, ids) => {
    dropWishes(game, ids);
    return wishes(game);
  }),
  'talk(text)': action((game, report) => {
    const talks = game.player.own.counter.talk;
    talk(game, report);
    if (game.player.own.counter.talk > talks) remember(game, 'Talk', { count: talks + 1 });
  }),
};
