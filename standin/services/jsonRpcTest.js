export const rpc = {
  add: (call, a, b) => a + b,
  echo: (call, value) => value,
  error: ({ refuse }) => refuse(10000, 'エラーのテストです。'),
};
