const complete = (application, origin) => ({
  ...application,
  iconUrl: origin + application.iconUrl,
  url: origin + application.url,
});

export const rpc = {
  listApplications: ({ rules, origin }) =>
    rules.applications.map((one) => complete(one, origin)),
  'getApplicationWithoutTx(text)'({ rules, origin, refuse }, id) {
    const found = rules.applications.find((one) => one.id === id);
    if (!found) refuse(10000, 'そのようなゲームはありません。');
    return complete(found, origin);
  },
};
