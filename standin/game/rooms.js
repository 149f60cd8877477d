// The furnished rooms in data/rooms, whose README tells how one is written down.
import { readText, words } from './tables.js';

const FURNITURE = { cd: 'cdId', wall: 'wallId', floor: 'floorId', table: 'tableId', obj: 'objId' };
const LAYERS = {
  onWall: 'overWallPlacements',
  ceiling: 'ceilingPlacements',
  behindObj: 'smallObjBehindObjPlacements',
  behindTable: 'smallObjPlacements',
  front: 'smallObjFrontPlacements',
};

/** `needs` has how many of each item and case it takes, by id; materials are the museum's. */
export function readFurnishedRoom(idOf, name) {
  const equipments = { tableX: 0, objX: 0 };
  const decoLayout = Object.fromEntries(Object.values(LAYERS).map((layer) => [layer, []]));
  const needs = new Map();
  for (const line of readText(`rooms/${name}.txt`).split('\n')) {
    if (!line.trim() || line.startsWith('#')) continue;
    const [place, rest] = line.split(/\s+(.*)/);
    for (const [item, ...more] of rest.split('|').map(words)) {
      const id = idOf(item);
      if (Object.hasOwn(FURNITURE, place)) {
        equipments[FURNITURE[place]] = id;
        if (more.length) equipments[`${place}X`] = Number(more[0]);
        needs.set(id, 1);
        continue;
      }
      if (!Object.hasOwn(LAYERS, place)) throw new Error(`rooms/${name}.txt: what is "${place}"?`);
      const [x, y, ...looks] = more;
      const shownIn = looks.find((word) => word !== 'flip');
      const caseId = shownIn ? idOf(`ケース(${shownIn})`) : -1;
      const flip = Number(looks.includes('flip'));
      decoLayout[LAYERS[place]].push([id, Number(x), Number(y), caseId, caseId, flip]);
      if (shownIn) needs.set(caseId, 1);
      else needs.set(id, (needs.get(id) ?? 0) + 1);
    }
  }
  return { equipments, decoLayout, needs };
}
