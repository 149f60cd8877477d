// The offerwall is a vendor's page. This one only shows that the way there works.
export const pages = {
  ad({ path, refuse }) {
    if (path !== 'p/ow/index') refuse(404, 'そのページはありません。');
    return '<!doctype html><html lang="ja"><meta charset="utf-8"><title>Kマネーをもらおう</title>' +
      '<body style="margin: 3em; background: #fff6e0; color: #524027; font-family: sans-serif">' +
      '<h1 style="color: #003399">これは練習用のページです</h1>' +
      '<p>ほんものでは、ここにおすすめのアプリやサービスがならびます。ゲームにもどってください。</p>';
  },
};
