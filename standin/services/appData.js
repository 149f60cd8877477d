const mine = ({ caller, state }) => ((state.appData ??= {})[caller.id] ??= []);

export const rest = {
  POST(call) {
    const entries = mine(call);
    const key = `${call.caller.id}-${entries.length + 1}`;
    entries.push({ key, name: call.query.name ?? null, data: call.body.toString('base64') });
    return Buffer.from(key);
  },
  GET(call) {
    const { key, name } = call.query;
    const fits = (one) => (key ? one.key === key : !name || one.name === name);
    const found = mine(call).findLast(fits);
    if (!found) call.refuse(10000, 'データがありません。');
    return Buffer.from(found.data, 'base64');
  },
};
