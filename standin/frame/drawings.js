// Little drawings for pictures that nobody has made yet: the same name always gives the same one.

const INK = '#524027';
const CREAM = '#fff8e6';
const BLUSH = '#ff9f8a';
const SOFT = [
  '#ffc062', '#8ee1ff', '#ffb7c5', '#b9e08a', '#ffe27a', '#d9c2f0', '#f6b98a', '#a5dccb',
];

/** What a picture is for decides its size, what is on it, and where its upper left corner lies when
 * that isn't the origin. The first that fits holds. */
const KINDS = [
  [/^item\/wall\//, 690, 193, wall, -98],
  [/^item\/floor\//, 690, 177, floor, -98],
  [/^item\/overwall\//, 100, 90, thing],
  [/^item\/ceiling\//, 120, 60, thing],
  [/^item\/chara\//, 120, 140, friend, -60, -135],
  [/^item\/(table|case)\//, 140, 90, thing],
  [/^item\/smallobj\//, 56, 56, thing],
  [/^item\//, 100, 110, thing],
  [/^icon\/icon_guest_/, 130, 130, friend],
  [/^icon\//, 66, 66, thing, -33, -33],
  [/^profile_images\//, 108, 108, portrait],
  [/^profile\//, 88, 88, portrait],
  [/^cert_icon\//, 100, 100, thing],
  [/^cert\//, 300, 300, friend],
  [/^stamp\//, 278, 240, friend],
  [/^travel\//, 749, 372, scenery],
  [/^work_anime(_test)?\//, 498, 372, scenery],
  [/^ui\/(shop_bg|map)\//, 1296, 640, scenery],
  [/^event\/.*\.jpg$/, 480, 360, scenery],
  [/banner/, 400, 120, banner],
  [/^(ui|collab)\//, 400, 300, scenery],
  [/./, 160, 160, friend],
];

export function drawingFor(name) {
  const [, width, height, draw, left = 0, top = 0] = KINDS.find(([pattern]) => pattern.test(name));
  const plain = name.replace(/\.\w+$/, '');
  // Nothing to see, but it gives the picture its size wherever its drawn part is measured.
  const frame = { box: [0, 0, width, height, 0], fill: '#ffffff', alpha: 0 };
  const shapes = draw(chance(plain), width, height, plain);
  return { left, top, width, height, shapes: [frame, ...shapes] };
}

/** Numbers from 0 to 1 that depend on the name alone. */
function chance(name) {
  let seed = 2166136261;
  for (const letter of name) seed = Math.imul(seed ^ letter.codePointAt(0), 16777619);
  const next = () => {
    seed = (seed + 0x6d2b79f5) | 0;
    let mixed = Math.imul(seed ^ (seed >>> 15), 1 | seed);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
  next.of = (list) => list[Math.floor(next() * list.length)];
  return next;
}

/** Places a drawing of 100 by 100, which stands on its lower edge, into a larger one. */
function fit(shapes, centre, bottom, size) {
  const s = size / 100;
  const [x0, y0] = [centre - size / 2, bottom - size];
  return shapes.map(({ oval, box, line, width, ...rest }) => ({
    ...rest,
    ...(oval && { oval: [x0 + oval[0] * s, y0 + oval[1] * s, oval[2] * s, oval[3] * s] }),
    ...(box && { box: [x0 + box[0] * s, y0 + box[1] * s, box[2] * s, box[3] * s, box[4] * s] }),
    ...(line && { line: line.map(([x, y]) => [x0 + x * s, y0 + y * s]), width: width * s }),
  }));
}

/** A round shape with its brown outline, which lies behind it. */
const oval = (x, y, rx, ry, fill) => [
  { oval: [x, y, rx + 2, ry + 2], fill: INK },
  { oval: [x, y, rx, ry], fill },
];
const box = (x, y, w, h, corner, fill) => [
  { box: [x - 2, y - 2, w + 4, h + 4, corner + 2], fill: INK },
  { box: [x, y, w, h, corner], fill },
];
const shadow = { oval: [50, 95, 34, 4], fill: '#6b4a22', alpha: 0.2 };

function face(y, apart) {
  const eye = (x) => [
    { oval: [x, y, 3.6, 4.6], fill: INK },
    { oval: [x + 1.2, y - 1.8, 1.3, 1.5], fill: '#ffffff' },
  ];
  const cheek = (x) => ({ oval: [x, y + 7, 4.5, 3], fill: BLUSH, alpha: 0.7 });
  const mouth = Array.from({ length: 17 }, (_, i) => {
    return [46 + i / 2, y + 5 + 2.6 * Math.abs(Math.sin((i * Math.PI) / 8))];
  });
  return [
    ...eye(50 - apart), ...eye(50 + apart),
    cheek(50 - apart - 6), cheek(50 + apart + 6),
    { line: mouth, width: 1.8, fill: INK },
  ];
}

function creature(next, fur = next.of(SOFT), kind = Math.floor(next() * 4)) {
  const ears = [
    [...oval(29, 20, 8, 16, fur), ...oval(71, 20, 8, 16, fur)],
    [...oval(24, 26, 11, 11, fur), ...oval(76, 26, 11, 11, fur)],
    [...oval(16, 46, 8, 17, fur), ...oval(84, 46, 8, 17, fur)],
    [...oval(50, 13, 5, 9, fur)],
  ][kind % 4];
  return [
    shadow,
    ...oval(38, 91, 8, 4, fur), ...oval(62, 91, 8, 4, fur),
    ...ears,
    ...oval(50, 74, 20, 17, fur),
    { oval: [50, 77, 12, 11], fill: CREAM },
    ...oval(50, 46, 33, 26, fur),
    { oval: [50, 31, 16, 5], fill: '#ffffff', alpha: 0.35 },
    ...face(48, 13 + next() * 4),
  ];
}

const THINGS = [
  (next, colour) => [ // a pot with a plant
    shadow,
    { line: [[50, 62], [50, 34]], width: 4, fill: '#6d9a4a' },
    ...oval(36, 38, 13, 8, '#b9e08a'), ...oval(64, 34, 13, 8, '#a5d672'),
    ...oval(50, 20, 11, 11, next.of(SOFT)), { oval: [50, 20, 4, 4], fill: CREAM },
    ...box(32, 60, 36, 33, 9, colour), ...box(28, 57, 44, 9, 4, colour),
    ...face(77, 8),
  ],
  (next, colour) => [ // a cup
    shadow,
    ...oval(76, 62, 12, 13, colour),
    { oval: [76, 62, 6, 7], fill: INK }, { oval: [76, 62, 4, 5], fill: CREAM },
    ...box(22, 38, 54, 55, 15, colour), ...oval(49, 40, 26, 7, CREAM),
    { oval: [49, 41, 20, 4], fill: '#c98f55' },
    { line: [[42, 28], [45, 22], [42, 16]], width: 3, fill: '#d8ae74', alpha: 0.6 },
    { line: [[55, 28], [58, 22], [55, 16]], width: 3, fill: '#d8ae74', alpha: 0.6 },
    ...face(66, 10),
  ],
  (next, colour) => [ // a mushroom lamp
    shadow,
    ...box(37, 50, 26, 43, 11, CREAM), ...oval(50, 38, 38, 24, colour),
    ...[[32, 36, 6], [52, 25, 7], [69, 40, 5]].map(([x, y, r]) => {
      return { oval: [x, y, r, r * 0.85], fill: CREAM };
    }),
    ...face(74, 7),
  ],
  (next, colour) => [ // a cushion
    shadow,
    ...box(14, 34, 72, 58, 22, colour), { box: [21, 41, 58, 44, 16], fill: '#ffffff', alpha: 0.3 },
    ...face(62, 13),
  ],
  (next, colour) => [ // a cake
    shadow,
    ...box(10, 85, 80, 8, 4, CREAM), ...box(20, 50, 60, 35, 10, colour),
    ...box(18, 42, 64, 16, 8, CREAM),
    ...oval(50, 34, 9, 9, '#ff7d6b'), { line: [[50, 26], [54, 18]], width: 3, fill: '#6d9a4a' },
    ...face(70, 12),
  ],
  (next, colour) => [ // a small chest
    shadow,
    ...box(14, 30, 72, 62, 12, '#d8ae74'),
    ...box(21, 37, 58, 21, 7, colour), ...box(21, 64, 58, 21, 7, colour),
    { oval: [50, 47, 4, 4], fill: INK }, { oval: [50, 75, 4, 4], fill: INK },
  ],
];

function thing(next, width, height) {
  const size = Math.min(width, height) * 0.96;
  return fit(next.of(THINGS)(next, next.of(SOFT)), width / 2, height, size);
}

function friend(next, width, height) {
  return fit(creature(next), width / 2, height, Math.min(width, height) * 0.98);
}

/** Somebody's face or one of his things. Names with a number give as many pictures that differ. */
function portrait(next, width, height, name) {
  const number = Number(name.match(/\d+$/)?.[0] ?? Math.floor(next() * 1000));
  const back = SOFT[number % SOFT.length];
  const others = SOFT.filter((colour) => colour !== back);
  const colour = others[Math.floor(number / SOFT.length) % others.length];
  const isThing = name.includes('/select/');
  const look = isThing
    ? THINGS[number % THINGS.length](next, colour)
    : creature(next, colour, number + Math.floor(number / SOFT.length)).slice(1); // no shadow under a face
  const shown = isThing
    ? fit(look, width / 2, height * 0.94, width * 0.84)
    : fit(look, width / 2, height * 1.36, width * 1.22);
  return [
    { box: [0, 0, width, height, 0], fill: back },
    { oval: [width / 2, height * 0.55, width * 0.46, height * 0.46], fill: CREAM, alpha: 0.55 },
    ...shown,
  ];
}

function wall(next, width, height) {
  const colour = next.of(SOFT);
  const shapes = [
    { box: [0, 0, width, height, 0], fill: CREAM },
    { box: [0, 0, width, height, 0], fill: colour, alpha: 0.35 },
  ];
  const step = width / Math.round(12 + next() * 8);
  const dotted = next() < 0.5;
  for (let x = step / 2, column = 0; x < width; x += step, ++column) {
    const stripe = { box: [x - step / 4, 0, step / 2, height, 0], fill: colour, alpha: 0.4 };
    if (!dotted) shapes.push(stripe);
    for (let y = step * (column % 2 ? 0.5 : 1); dotted && y < height - 16; y += step) {
      shapes.push({ oval: [x, y, 5, 5], fill: colour, alpha: 0.9 });
    }
  }
  return [...shapes, { box: [0, height - 10, width, 10, 0], fill: '#d8ae74' }];
}

function floor(next, width, height) {
  const colour = next.of(['#eccb98', '#e3b984', '#f0d9b0', '#d9c2a0', '#cfe0b8', '#f3cfc2']);
  const shapes = [{ box: [0, 0, width, height, 0], fill: colour }];
  const rows = 5 + Math.floor(next() * 3);
  for (let row = 0; row < rows; ++row) {
    const y = (height * row) / rows;
    shapes.push({ box: [0, y, width, 2, 0], fill: '#a87b45', alpha: 0.45 });
    for (let x = next() * 120; x < width - 2; x += 90 + next() * 60) {
      shapes.push({ box: [x, y, 2, height / rows, 0], fill: '#a87b45', alpha: 0.35 });
    }
  }
  return shapes;
}

function scenery(next, width, height) {
  const hill = (x, y, rise, fill) => ({
    land: Array.from({ length: 49 }, (_, i) => height * (y - rise * Math.cos((i / 48 - x) * 5))),
    fill,
  });
  const cloud = (x, y, size) =>
    [[-0.8, 0.2, 0.7], [0, 0, 1], [0.9, 0.25, 0.65]].map(([dx, dy, r]) => ({
      oval: [x + dx * size, y + dy * size, r * size, r * size * 0.7], fill: '#ffffff', alpha: 0.85,
    }));
  const unit = Math.min(width, height);
  const sun = unit * 0.09;
  return [
    { box: [0, 0, width, height, 0], fill: next.of(['#c9f0ff', '#ffe9c9', '#e6e0ff', '#d9f5e6']) },
    { oval: [width * (0.15 + next() * 0.2), height * 0.2, sun, sun], fill: '#ffd76a' },
    ...cloud(width * (0.55 + next() * 0.3), height * 0.2, unit * 0.08),
    ...cloud(width * (0.15 + next() * 0.7), height * 0.34, unit * 0.06),
    hill(0.1 + next() * 0.3, 0.68, 0.08, '#a5d672'),
    hill(0.6 + next() * 0.3, 0.72, 0.08, '#b9e08a'),
    hill(next(), 0.82, 0.03, '#cdea9f'),
    ...fit(creature(next), width * (0.35 + next() * 0.3), height * 0.95, unit * 0.36),
    ...fit(next.of(THINGS)(next, next.of(SOFT)), width * 0.8, height * 0.93, unit * 0.24),
  ];
}

function banner(next, width, height) {
  const colour = next.of(SOFT);
  return [
    { box: [0, 0, width, height, 18], fill: '#a87b45' },
    { box: [3, 3, width - 6, height - 6, 15], fill: CREAM },
    { box: [9, 9, width - 18, height - 18, 11], fill: colour, alpha: 0.5 },
    ...fit(creature(next), width * 0.16, height * 0.92, height * 0.8),
    ...fit(next.of(THINGS)(next, next.of(SOFT)), width * 0.5, height * 0.9, height * 0.66),
    ...fit(next.of(THINGS)(next, next.of(SOFT)), width * 0.82, height * 0.9, height * 0.66),
  ];
}
