export const rpc = {
  'add(number, number)': (call, a, b) => a + b,
  'echo(any)': (call, value) => value,
  error: ({ refuse }) => refuse(10000, 'エラーのテストです。'),
};
