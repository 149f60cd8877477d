// Cuts one action out of a character's clip, so that the character can stand in another picture.
import { isElement, remove } from './markup.js';

const LABEL = /^(\w+) (?:loop )?(\d+)(?: like (\w+))?$/;

/** By label: its length, and for "part property" the keys as [frame, "!" or "", word]. */
function labelsOf(timeLine) {
  const labels = new Map();
  let label, own;
  for (const line of timeLine.split('\n').map((one) => one.replace(/#.*/, '').trim()).filter(Boolean)) {
    const [, name, length, like] = LABEL.exec(line) ?? [];
    if (name) {
      const other = labels.get(like);
      const ratio = other?.length && Number(length) ? length / other.length : 1;
      const taken = [...(other?.tracks ?? [])].map(([track, keys]) => {
        return [track, keys.map(([at, ...rest]) => [at * ratio, ...rest])];
      });
      label = { length: Number(length), tracks: new Map(taken) };
      labels.set(name, label);
      own = new Set();
      continue;
    }
    const [part, ...words] = line.split(/ +/);
    let when = [0, ''];
    for (const word of words) {
      const [, at, hard] = /^(\d+)(!?):$/.exec(word) ?? [];
      if (at) when = [Number(at), hard];
      const settings = at ? [] : /^s[\d.-]/.test(word) ? ['sx', 'sy'].map((s) => s + word.slice(1)) : [word];
      for (const setting of settings) {
        const track = `${part} ${/^(on|off)$/.test(setting) ? 'shown' : /^[a-z]+/.exec(setting)}`;
        if (!own.has(track)) label.tracks.set(track, []);
        own.add(track);
        label.tracks.get(track).push([...when, setting]);
      }
    }
  }
  return labels;
}

/** Leaves the clip this one action, going round, and the parts that are seen in it. */
export function keepAction(clip, action) {
  const timeLine = clip.children.find(({ tag }) => tag === 'metadata');
  const label = labelsOf(timeLine?.children.join('') ?? '').get(action);
  if (!label?.length) throw new Error(`there is no action ${action}`);
  const isSeen = ({ attrs }) => {
    const keys = label.tracks.get(`${attrs.id} shown`) ?? [];
    const isOffAtOnce = attrs.display === 'none' || keys.some(([at]) => at === 0);
    return keys.some(([, , word]) => word === 'on') || !isOffAtOnce;
  };
  remove(clip, (part) => !isSeen(part));
  const idsIn = (node) => (isElement(node) ? [node.attrs.id, ...node.children.flatMap(idsIn)] : []);
  const left = new Set(idsIn(clip));
  const lines = [...label.tracks].filter(([track]) => left.has(track.split(' ')[0])).map(([track, keys]) => {
    return `${track.split(' ')[0]} ${keys.map(([at, hard, word]) => `${Math.round(at)}${hard}: ${word}`).join(' ')}`;
  });
  timeLine.children = [[`loop ${label.length}`, ...lines].join('\n')];
}
