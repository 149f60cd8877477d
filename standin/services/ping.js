// For whoever wants to know whether the server is there.
const MOST_RECORDS = 1000;

export const rpc = {
  'ping(...)': (call, ...params) => params,
  /** Records of 100 bytes each, for those who are signed in. */
  'records(int)': ({ caller, refuse }, count) => {
    if (count > MOST_RECORDS) refuse(-32602, 'Too many records');
    return Array.from({ length: count }, (_, id) => ({ id, name: caller.id, text: 'ぽ'.repeat(20) }));
  },
  headers: ({ request }) => request,
  systemLog: ({ state }) => state.systemLog ?? [],
  count: ({ state }) => (state.pings = (state.pings ?? 0) + 1),
};
export const rest = {
  'GET echo': ({ query }) => query,
  'POST echo': ({ body }) => body,
};
