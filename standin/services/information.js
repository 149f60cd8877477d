const news = ({ now }, applicationId, limit) =>
  [
    {
      applicationId,
      title: 'ぽむるからのお知らせ',
      summary: 'あたらしいアイテムがふえました。',
      content: 'ショップをのぞいてみてね。',
      images: [],
      relations: [],
      important: false,
      listed: true,
      publicDate: now,
      formattedPublicDate: new Date(now).toISOString(),
    },
  ].slice(0, limit);

export const rpc = {
  'listPublicAppInfo(text, int)': news,
  'listCachedPublicAppInfo(text, int)': news,
};
