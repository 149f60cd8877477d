// Puts a piece of clothing, or the looks of a character, on the creature's clip. content/README.md
// lists the places.
import { declarations, element, inside, remove } from './markup.js';

const SIDES = ['front', 'back', 'left', 'right'];
const KINDS_OF_SIDE = { side: ['left', 'right'], flat: ['front', 'back'] };

const isDrawn = ({ tag }) => !['style', 'metadata', 'defs'].includes(tag);
const isPart = (node, pattern) => pattern.test(node.attrs.id ?? '');
const first = (part) => ({ home: part, put: (node) => part.children.unshift(node) });
const last = (part) => ({ home: part, put: (node) => part.children.push(node) });

/** The places that aren't simply on top of a shape of that class. */
const PLACES = {
  hat: (part) => isPart(part, /^.Head$/) && last(part),
  behind: (part) => isPart(part, /^.Head$/) && first(part),
  neck: (part) => isPart(part, /^.Body$/) && last(part),
  cape: (part, over) => (isPart(part, /^bTail$/) ? over : isPart(part, /^[flr]Body$/) && first(part)),
  paw: (part) => isPart(part, /^([fb]ArmR|[lr]ArmN)$/) && last(part),
};

/** Where the place is on the creature, as often as it is there. */
function spots(creature, place) {
  return inside(creature).flatMap(([node, ...around]) => {
    const home = around[0];
    const side = around.map(({ attrs }) => attrs.id).find((id) => SIDES.includes(id));
    const over = { home, put: (added) => home.children.splice(home.children.indexOf(node) + 1, 0, added) };
    const spot = PLACES[place]?.(node, over) ?? (node.attrs.class === place && over);
    return spot && side ? [{ ...spot, side }] : [];
  });
}

/** Things are drawn for the left of the picture and for the creature that looks to the left. */
function isMirrored({ home, side }) {
  const isOneOfTwo = isPart(home, /Ear.$/) || (side === 'front' || side === 'back') && isPart(home, /[RL]$/);
  if (isOneOfTwo) return !home.attrs.transform.startsWith('translate(-');
  return side === 'right' || side === 'back';
}

function add(creature, piece, name) {
  const { class: written = '', ...attrs } = piece.attrs;
  const [place, ...named] = written.split(' ');
  const sides = named.length > 0 ? named.flatMap((word) => KINDS_OF_SIDE[word] ?? word) : SIDES;
  const found = spots(creature, place).filter(({ side }) => sides.includes(side));
  if (found.length === 0) throw new Error(`${name}: the creature has no place "${written}"`);
  for (const spot of found) {
    const copy = structuredClone({ ...piece, attrs });
    spot.put(isMirrored(spot) ? element('g', { transform: 'scale(-1,1)' }, [copy]) : copy);
  }
}

function restyle(creature, rules, valueOf) {
  for (const [, names, body] of rules.matchAll(/([^{}]+)\{([^}]*)\}/g)) {
    const classes = names.split(',').map((one) => one.trim().slice(1));
    const isMeant = (node) => classes.includes(node.attrs.class);
    const said = declarations(valueOf(body));
    if (said.display === 'none') remove(creature, isMeant);
    for (const [node] of inside(creature)) if (isMeant(node)) Object.assign(node.attrs, said);
  }
}

/** Changes the creature. The outfit has its shapes put in; `valueOf` works out its colours. */
export function dress(creature, outfit, { name, valueOf, actions = '' }) {
  const textOf = (tag) => outfit.children.filter((one) => one.tag === tag).flatMap((one) => one.children).join('');
  const pieces = outfit.children.filter(isDrawn);
  // At each place the pieces cover each other in the order in which they are written.
  const isAppended = ({ attrs }) => /^(hat|neck|paw)/.test(attrs.class);
  for (const piece of pieces.filter((one) => !isAppended(one)).reverse()) add(creature, piece, name);
  for (const piece of pieces.filter(isAppended)) add(creature, piece, name);
  restyle(creature, textOf('style'), valueOf);

  const timeLine = creature.children.find(({ tag }) => tag === 'metadata');
  const { 'data-ears': swing = 1, 'data-size': size, 'data-icon': icon } = outfit.attrs;
  const turned = (line) => line.replace(/ r(-?[\d.]+)/g, (_, turn) => ` r${+(turn * swing).toFixed(1)}`);
  timeLine.children = [
    [...timeLine.children, actions, textOf('metadata')].join('\n').replace(/^ *.Ear.*/gm, turned),
  ];
  if (icon) creature.attrs['data-icon'] = icon;
  const drawn = creature.children.filter(isDrawn);
  creature.children = [
    ...creature.children.filter((one) => !isDrawn(one)),
    ...outfit.children.filter(({ tag }) => tag === 'defs'),
    ...(size ? [element('g', { transform: `scale(${size})` }, drawn)] : drawn),
  ];
  return creature;
}
