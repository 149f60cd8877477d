// What a call takes, as its key says it: "buy(int, [int], text?)". README.md lists the types.

const isObject = (value) => typeof value === 'object' && value !== null && !Array.isArray(value);

const PLAIN = {
  int: (value) => Number.isInteger(value) && value === (value | 0),
  number: Number.isFinite,
  text: (value) => typeof value === 'string',
  // Safe as the name of a member: nothing that every object has, such as "__proto__".
  key: (value) => typeof value === 'string' && value !== '' && !(value in Object.prototype),
  flag: (value) => typeof value === 'boolean',
  object: isObject,
  any: () => true,
};

/** The method's name, and `fits(params)`. A key without brackets takes nothing. */
export function signatureOf(key) {
  const words = key.match(/\.\.\.|\w+|\S/g);
  const misread = () => {
    throw new Error(`"${key}" is no signature`);
  };
  const takes = (word) => words[0] === word && words.shift();
  const until = (end, read) => {
    const all = [];
    while (!takes(end)) {
      if (all.length && !takes(',')) misread();
      all.push(read());
    }
    return all;
  };
  const list = () => {
    const fits = type();
    return takes(']') ? (value) => Array.isArray(value) && value.every(fits) : misread();
  };
  const record = () => {
    const members = until('}', () => [words.shift(), takes(':') ? type() : misread()]);
    return (value) => isObject(value) && members.every(([name, fits]) => fits(value[name]));
  };
  const plain = () => (Object.hasOwn(PLAIN, words[0]) ? PLAIN[words.shift()] : misread());
  function type() {
    const fits = takes('[') ? list() : takes('{') ? record() : plain();
    return takes('?') ? (value) => value === null || value === undefined || fits(value) : fits;
  }

  const method = words.shift();
  if (words.join('') === '(...)') return { method, fits: () => true };
  const types = takes('(') ? until(')', type) : [];
  if (words.length) misread();
  return {
    method,
    fits: (params) => params.length === types.length && types.every((fits, i) => fits(params[i])),
  };
}
