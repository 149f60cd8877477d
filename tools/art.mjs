// What tools/art does: the stand-in puts the pictures together, and tools/sheet.cpp draws them.
import { spawnSync } from 'node:child_process';
import fs from 'node:fs';
import path from 'node:path';

import { Content } from '../standin/frame/content.js';
import { gallery } from '../standin/game/gallery.js';
import { paperOf } from '../standin/game/papers.js';
import { readTable } from '../standin/game/tables.js';
import { world } from '../standin/game/world.js';

const CONTENT = 'standin/content';
const SHEETS = 'build/sheets';
const PACKAGED = ['kurage', 'chara_teki', 'metal', 'guest_nise_kurage'];
/** How the creature is seen in each piece of clothing: a label, and how far into it. */
const POSES = [
  ['stop_front', 0], ['walk_left', 0.1], ['walk_right', 0.3], ['walk_back', 0.2], ['banzai', 0.4],
  ['sitting_front', 0], ['eat01', 0.4], ['sleep_up', 0],
];
const ROWS_OF_CLIPS = 6;

const content = new Content(CONTENT, paperOf);
const filesIn = (folder) => fs.readdirSync(folder, { recursive: true }).sort();
const chunks = (list, size) => Array.from({ length: Math.ceil(list.length / size) }, (_, i) => {
  return list.slice(i * size, (i + 1) * size);
});

function svgOf(name) {
  const packaged = path.join('assets/art', name);
  return content.studio.svg(name) ?? (fs.existsSync(packaged) ? fs.readFileSync(packaged, 'utf8') : undefined);
}

/** The picture as a file for the sheet program; nothing when it isn't drawn or can't be made. */
function cellOf(name, caption) {
  try {
    const svg = svgOf(name) ?? svgOf(`${name}.svg`);
    if (!svg) return undefined;
    const file = path.join(SHEETS, 'svg', name);
    fs.mkdirSync(path.dirname(file), { recursive: true });
    fs.writeFileSync(file, svg);
    return { name: caption, file, box: /viewBox="([^"]*)"/.exec(svg)?.[1].split(' ').map(Number) };
  } catch (error) {
    console.error(`${name}: ${error.message}`);
    process.exitCode = 1;
    return undefined;
  }
}

function draw(sheets) {
  const drawn = spawnSync(process.env.SHEET, { input: JSON.stringify(sheets), stdio: ['pipe', 'inherit', 'inherit'] });
  if (drawn.status !== 0) process.exitCode = 1;
}

const paged = (name, pages, layout) => pages.map((cells, i) => {
  return { picture: `${SHEETS}/${name}${pages.length > 1 ? `-${i + 1}` : ''}.png`, cells, ...layout };
});

/** The game shows these two as themselves, whatever they wear. */
const OWN_LOOKS = { tekipomul: 'item/chara/chara_teki.svg', kuragepomul: 'item/chara/kurage.svg' };

/** A neighbour's room from the back to the front, as far as it is drawn, for his contest photo. */
function cellsOfRoom({ info }, { id: owner, equipments, decoLayout }) {
  const cell = (id, x, y, more) => {
    const { type, swfName } = info(id);
    const folder = type === 'ItemInfoClothes' ? 'chara' : type.replace('ItemInfo', '').toLowerCase();
    const drawn = cellOf(swfName?.startsWith('app:/') ? swfName.slice(5) : `item/${folder}/${swfName}.svg`);
    return drawn ? [{ ...drawn, x, y, ...more }] : [];
  };
  const layer = (name) => decoLayout[`${name}Placements`].flatMap(([id, x, y, , , flip]) => {
    return cell(id, x, y, { flip: flip === 1 });
  });
  const { wallId, floorId, objId, objX, tableId, tableX, clothesId } = equipments;
  const [creature] = cell(clothesId, 249, 335, { label: 'stop_front' });
  return [
    cellOf('contest/ground.svg'),
    ...cell(wallId, 0, 0), ...cell(floorId, 0, 193), ...layer('overWall'), ...layer('ceiling'),
    ...layer('smallObjBehindObj'), ...cell(objId, 284 + objX, 124), ...layer('smallObj'),
    ...cell(tableId, 6 + tableX, 207), ...layer('smallObjFront'),
    { ...creature, ...(OWN_LOOKS[owner] && cellOf(OWN_LOOKS[owner])) },
  ];
}

function photos() {
  const today = world(Date.now());
  const owners = new Map(readTable('photos.txt').map(({ id, hidden }) => [hidden ?? id, id]));
  return [...owners].flatMap(([picture, owner]) => {
    const photo = { bare: true, cells: cellsOfRoom(today, today.neighbours.find(({ id }) => id === owner)) };
    const name = `${CONTENT}/contest/${picture}`;
    return [{ ...photo, picture: `${name}.jpg`, scale: 1.73 }, { ...photo, picture: `${name}_small.jpg`, scale: 0.4325 }];
  });
}

/** Every neighbour's room passes by on the anniversary's page. */
function anniversaryPhotos() {
  const today = world(Date.now());
  fs.writeFileSync(`${CONTENT}/event/10th/10th_room.txt`, `0-${today.neighbours.length}`);
  return today.neighbours.map((neighbour, i) => {
    return { bare: true, cells: cellsOfRoom(today, neighbour), picture: `${CONTENT}/event/10th/img/${i}.jpg`, scale: 0.865 };
  });
}

const GROUNDS = ['#ffd9a0', '#bfeeff', '#ffd0da', '#d2efb0', '#fff0a8', '#e4d4f8', '#bfe8dc'];

/** A square of so many units with a light in it, and the cell on it. */
function portrait(name, number, cell, units, pixels) {
  const file = `${SHEETS}/svg/ground_${number % GROUNDS.length}_${units}.svg`;
  fs.writeFileSync(file, `<svg viewBox="0 0 ${units} ${units}">
    <rect width="${units}" height="${units}" fill="${GROUNDS[number % GROUNDS.length]}"/>
    <circle cx="${units / 2}" cy="${units / 2}" r="${units * 0.44}" fill="#ffffff" fill-opacity=".5"/></svg>`);
  const picture = `${CONTENT}/${name}.png`;
  fs.mkdirSync(path.dirname(picture), { recursive: true });
  return { picture, bare: true, scale: pixels / units, cells: [{ file, box: [0, 0, units, units] }, cell] };
}

/** The faces and things that a player may choose to be shown by, and each neighbour's creature. */
function portraits() {
  const face = (name, number, look, pixels) => {
    return portrait(name, number, { ...cellOf(look), label: 'stop_front', x: 72, y: 147 }, 144, pixels);
  };
  const stock = (folder, i) => `profile_images/${folder}/44x44/${String(i).padStart(4, '0')}`;
  // Players keep the number of the one that they chose, so nothing new may move these.
  const listed = (folder) => fs.readFileSync(`${CONTENT}/profile_images/${folder}.txt`, 'utf8').trim().split('\n');
  const looks = listed('initial');
  const { neighbours, info } = world(Date.now());
  return [
    ...Array.from({ length: 100 }, (_, i) => {
      const look = i % looks.length; // the second time round on another ground
      return face(stock('initial', i), look + Math.floor(i / looks.length), looks[look], 108);
    }),
    ...listed('select').map((file, i) => {
      return portrait(stock('select', i), i, { ...cellOf(file), x: 40, y: 40 }, 80, 108);
    }),
    ...neighbours.map(({ id, equipments }, i) => {
      const { swfName } = info(equipments.clothesId);
      const look = swfName.startsWith('app:/') ? swfName.slice(5) : `item/chara/${swfName}.svg`;
      return face(`profile/${id}`, i, OWN_LOOKS[id] ?? look, 108);
    }),
    face('profile/player', 1, 'chara/pomul.svg', 108),
  ];
}

function kindOf(file) {
  if (/^item\/chara\/(chara|guest)_/.test(file)) return 'characters';
  if (file.startsWith('item/chara/')) return 'clothes';
  return /^icon\/(icon_[a-z]+)_/.exec(file)?.[1] ?? path.dirname(file).replace('item/', '').replaceAll('/', '-');
}

function sheetsOf(kind, cells) {
  if (kind === 'clothes' || kind === 'characters') {
    const rows = cells.map((cell) => POSES.map(([label, at], i) => {
      return { ...cell, box: [], label, at, name: i === 0 ? cell.name : label };
    }));
    const pages = chunks(rows, ROWS_OF_CLIPS).map((page) => page.flat());
    return paged(kind, pages, { scale: 1, columns: POSES.length });
  }
  const largest = (i) => Math.max(1, ...cells.map(({ box }) => box?.[i] ?? 1));
  const [width, height] = [largest(2), largest(3)];
  const scale = Math.min(width < 100 ? 1.8 : 1.3, 630 / width);
  const perPage = Math.floor(1290 / (width * scale + 10)) * Math.max(1, Math.floor(960 / (height * scale + 28)));
  return paged(kind, chunks(cells, perPage), { scale });
}

const commands = {
  sheets(...words) {
    const names = new Map(gallery(Date.now()).map(({ file, name }) => [file, name]));
    for (const file of filesIn(CONTENT).filter((one) => one.endsWith('.svg') && !one.startsWith('shapes/'))) {
      const served = file.replace(/^clothes\//, 'item/chara/').replace(/^characters\//, 'item/chara/chara_')
        .replace('.png.svg', '.png');
      if (!names.has(served) && !names.has(served.replace('/chara_', '/guest_'))) {
        names.set(served, path.parse(file).name);
      }
    }
    const kinds = new Map();
    for (const [file, name] of names) {
      const kind = kindOf(file);
      if (kind === 'characters' && file.includes('/guest_') && names.has(file.replace('/guest_', '/chara_'))) continue;
      if (words.length > 0 && !words.some((word) => kind === word || file.includes(word))) continue;
      const cell = cellOf(file.replace(/\.png$/, '.png.svg'), name);
      if (cell) kinds.set(kind, [...(kinds.get(kind) ?? []), cell]);
    }
    draw([...kinds].flatMap(([kind, cells]) => sheetsOf(kind, cells)));
  },

  clip(name, ...wanted) {
    const cell = cellOf(name);
    if (!cell) throw new Error(`there is no ${name}`);
    const written = fs.readFileSync(cell.file, 'utf8').matchAll(/^ *(?!loop )(\w+) (?:loop )?[1-9]\d*(?![\d:!])/gm);
    const known = [...written].map(([, label]) => label);
    const labels = wanted.length > 0 ? wanted : known.length > 0 ? known : [''];
    const columns = Math.max(2, Math.min(8, Math.floor(1500 / (cell.box?.[2] ?? 1))));
    const rows = labels.map((label) => Array.from({ length: columns }, (_, i) => {
      return { ...cell, box: [], label, at: i / (columns - 1), name: i === 0 ? label : '' };
    }));
    const pages = chunks(rows, ROWS_OF_CLIPS).map((page) => page.flat());
    draw(paged(path.parse(name).name, pages, { scale: 1, columns }));
  },

  film(name, step = 11) {
    const cell = cellOf(name);
    if (!cell) throw new Error(`there is no ${name}`);
    const cells = Array.from({ length: 12 }, (_, i) => ({ ...cell, frames: i * step, name: `${i * step}` }));
    draw(paged(path.parse(name).name, [cells], { scale: 420 / (cell.box?.[2] ?? 420), columns: 3 }));
  },

  undrawn() {
    const all = gallery(Date.now());
    for (const file of content.undrawn(all.map((one) => one.file))) {
      console.log(`${file}\t${all.find((one) => one.file === file).name}`);
    }
  },

  show(name) {
    process.stdout.write(svgOf(name) ?? `there is no ${name}\n`);
  },

  pack() {
    for (const name of PACKAGED.map((look) => `item/chara/${look}.svg`)) {
      const svg = content.studio.svg(name);
      if (svg) fs.writeFileSync(`assets/art/${name}`, `<!-- Made by tools/art pack. -->\n${svg}`);
    }
    draw(filesIn(CONTENT).filter((file) => /\.(png|jpg)\.svg$/.test(file)).map((file) => {
      return { picture: path.join(CONTENT, file.slice(0, -4)), bare: true, cells: [cellOf(file)] };
    }));
    draw([...photos(), ...anniversaryPhotos(), ...portraits()]);
  },
};

const [command, ...rest] = process.argv.slice(2);
if (Object.hasOwn(commands, command)) {
  commands[command](...rest);
} else {
  console.error(fs.readFileSync('tools/art', 'utf8').match(/^# .*/gm).join('\n'));
  process.exitCode = 2;
}
