// All the pictures that the world's tables make the game ask for.
import { readJson, readTable } from './tables.js';
import { world } from './world.js';

/** The folder of each class of items that stand in the room or are worn. */
const FOLDERS = {
  Clothes: 'chara', Wall: 'wall', Floor: 'floor', Table: 'table', Obj: 'obj', SmallObj: 'smallobj',
  OverWall: 'overwall', Ceiling: 'ceiling', Case: 'case',
};
/** The field after which the icon of a class is named. */
const ICON_FIELDS = {
  Clothes: 'swfName', Wall: 'swfName', Floor: 'swfName', Table: 'swfName', Obj: 'swfName',
  SmallObj: 'swfName', OverWall: 'swfName', Ceiling: 'swfName', Food: 'id', Bath: 'script', Cd: 'mp3',
  Fushigi: 'id', Exchange: 'id', Material: 'icon', Rare: 'icon', Event: 'icon',
};
/** What the game asks for by itself. */
const OWN_ICONS = [
  'hatena', 'soldout', 'case', 'clothes_kurage', 'clothes_chara_teki',
  ...['tolmi', 'kmoney', 'friendpoint', 'hide_ad', 'medal', 'nadepower', 'mile', 'stamp', 'omoide_point']
    .map((name) => `internal_${name}`),
];
const OWN_CHARACTERS = ['chara_kurage', 'chara_universe', 'chara_kobito', 'guest_nise_kurage'];

const isPackaged = (name) => String(name).startsWith('app:/');

function filesOfItem(info) {
  const kind = info.type.replace('ItemInfo', '');
  const files = [];
  if (FOLDERS[kind] && !isPackaged(info.swfName)) files.push(`item/${FOLDERS[kind]}/${info.swfName}.svg`);
  if (ICON_FIELDS[kind]) {
    const name = String(info[ICON_FIELDS[kind]]);
    const stem = kind === 'Cd' && isPackaged(name) ? 'funny_piano' : name.split('/').at(-1);
    files.push(`icon/icon_${kind.toLowerCase()}_${stem}.svg`);
  }
  return files;
}

/** A list of { file, name }: the place below the content folder, and what the player calls it. */
export function gallery(now) {
  const { tables, jobs, outings } = world(now);
  const names = new Map();
  const add = (name, ...files) => files.forEach((file) => names.has(file) || names.set(file, name));
  for (const info of Object.values(tables.itemInfo2.itemInfoMap)) add(info.name, ...filesOfItem(info));
  for (const { name, charaSwf, iconSwf } of tables.party.guestInfoList) {
    add(name, `item/chara/guest_${charaSwf}.svg`, `icon/icon_guest_${iconSwf}.svg`);
  }
  for (const { name, look } of readTable('valentine_guests.txt')) {
    add(name, `item/chara/chara_${look}.svg`, `icon/icon_guest_${look}.svg`);
  }
  for (const look of OWN_CHARACTERS) add(look, `item/chara/${look}.svg`);
  for (const look of OWN_ICONS) add(look, `icon/icon_${look}.svg`);
  for (const { name, englishName: key } of jobs) {
    add(name, `icon/icon_work_${key}.svg`, `work_anime/${key}.svg`, `work_anime/3_${key}.svg`);
  }
  for (const { name, background } of outings) add(name, `travel/${background}_wide.svg`);
  for (const { name, iconName, swfName } of tables.certInfo2.certInfoList) {
    add(name, `cert_icon/${iconName}.png`, `cert/${swfName}.svg`);
  }
  for (const [, look] of tables.noticeInfo.stampInfoList) add(look, `stamp/${look}.svg`);
  for (const { swf } of tables.noticeInfo.myRoomBannerList) add(swf, `ui/my_room_banner/${swf}.svg`);
  for (const { mapBg, shopBg, infoBanner } of readJson('settings.json').themes) {
    if (mapBg) add(mapBg, `ui/map/${mapBg}.svg`);
    if (shopBg) add(shopBg, `ui/shop_bg/${shopBg}.svg`);
    if (infoBanner) add(infoBanner, `ui/banner/${infoBanner}.svg`);
  }
  for (const campaign of tables.campaign.loginCampaigns) {
    const looks = ['event', 'bg', 'chara', 'stamp', 'stampBg'].map((part) => campaign[`${part}File`]);
    for (const look of looks) add(look, `ui/login_bonus/${look}.svg`);
  }
  return [...names].map(([file, name]) => ({ file, name }));
}
