// For whoever wants to know whether the server is there.
export const rpc = {
  ping: (call, ...params) => params,
  count: ({ state }) => (state.pings = (state.pings ?? 0) + 1),
};
export const rest = {
  'GET echo': ({ query }) => query,
  'POST echo': ({ body }) => body,
};
