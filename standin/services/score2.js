import { createHash } from 'node:crypto';

function put({ caller, token, state, refuse }, categories, score, hash) {
  const text = token + categories.join('') + String(score);
  if (createHash('md5').update(text).digest('hex') !== hash) refuse(10000, 'スコアが不正です。');
  const scores = (state.scores ??= {});
  return categories.map((categoryId) => {
    const mine = { categoryId, userId: caller.id, score, formattedScore: String(score) };
    (scores[categoryId] ??= {})[caller.id] = mine;
    return ranked(state, categoryId).find(({ userId }) => userId === caller.id);
  });
}

const ranked = (state, categoryId) =>
  Object.values(state.scores?.[categoryId] ?? {})
    .sort((a, b) => b.score - a.score)
    .map((one, place) => ({ ...one, rank: place + 1, periodStart: null }));

const scoreOf = ({ caller, state }, category) =>
  ranked(state, category).find(({ userId }) => userId === caller.id);

export const rpc = {
  'putScore(key, number, text)': (call, category, score, hash) => put(call, [category], score, hash)[0],
  'putScores([key], number, text)': put,
  'getScore(key)': scoreOf,
  'getScore(text, key)': (call, application, category) => scoreOf(call, category),
  'listRanking(text, key, int, int)': ({ state }, application, category, offset, limit) =>
    ranked(state, category).slice(offset, offset + limit),
  'getSocialRanking(key)': ({ state, accounts }, categoryId) => ({
    categoryId,
    ranks: ranked(state, categoryId).map(({ userId, rank, score }) => {
      const { twitterName, facebookName, mixiName } = accounts.people[userId];
      const socialNames = { twitter: twitterName, facebook: facebookName, mixi: mixiName };
      return { personId: userId, rank, score, socialNames };
    }),
  }),
};
