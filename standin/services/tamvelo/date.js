export const rpc = {
  getDateTime: ({ now }) => now,
};
