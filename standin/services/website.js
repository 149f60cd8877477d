// The platform's pages, as the browser shows them.

const WITH_PICTURES = ['mixi', 'twitter'];

const escape = (text) =>
  String(text).replace(/[&<>"']/g, (character) => `&#${character.charCodeAt(0)};`);

const page = (title, content) => `<!doctype html>
<html lang="ja">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>${escape(title)}</title>
<style>
  body { font: 18px/1.7 sans-serif; color: #524027; background: #fff6e3; text-align: center }
  main { max-width: 24em; margin: 3em auto; padding: 1.5em; background: #fff; border-radius: 20px }
  h1 { font-size: 1.2em; color: #003399 }
  input, textarea, button { font: inherit; width: 100%; box-sizing: border-box; margin: 0.3em 0;
                  padding: 0.5em; border-radius: 12px; border: 2px solid #e6d3ac }
  button { border: 0; color: #fff; background: #f08a24 }
</style>
<main><h1>${escape(title)}</h1>${content}</main>
`;

const field = (name, label, type = 'text') =>
  `<input name="${name}" type="${type}" placeholder="${label}" required>`;
const form = (fields, label) => `<form method="post">${fields}<button>${label}</button></form>`;
const done = (title) => page(title, '<p>ゲームに戻ってください。</p>');

const LONGEST_LETTER = 2000;
const KEPT_LETTERS = 100;
const letter = `<textarea name="text" rows="8" maxlength="${LONGEST_LETTER}" required></textarea>`;

export const pages = {
  /** Links the device's account to one elsewhere. */
  auth({ accounts, rules, path, query, form: sent, origin, refuse }) {
    const name = Object.hasOwn(rules.providers, path) && rules.providers[path];
    if (!name) refuse(404, 'そのようなログイン方法はありません。');
    accounts.device(query.authToken);
    const isMail = path === 'email';
    if (!sent) {
      const fields = isMail
        ? field('id', 'メールアドレス', 'email') + field('password', 'パスワード', 'password')
        : field('id', `${name}のユーザー名`);
      return page(`${name}で登録`, form(fields, '登録する'));
    }
    if (!sent.id) refuse(400, '入力が足りません。');
    if (isMail) accounts.register(query.authToken, sent.id, sent.password);
    else if (!sent.sure && accounts.losesGuest(query.authToken, rules.linkIds[path], sent.id)) {
      const again = `<input type="hidden" name="id" value="${escape(sent.id)}"><input type="hidden" name="sure" value="1">`;
      const warning = `この${name}は、べつのプレイヤーに登録されています。つづけると、この端末はそのプレイヤーのものになり、いまのゲストのデータにはもどれません。`;
      return page(`${name}で登録`, `<p>${warning}</p>${form(again, 'つづける')}`);
    } else {
      const person = accounts.link(query.authToken, rules.linkIds[path], sent.id);
      person[`${path}Name`] = sent.id;
      // His picture there, drawn for this address.
      if (WITH_PICTURES.includes(path)) person.socialImages[path] = `${origin}/cdn/profile/${path}_${person.id}.png`;
    }
    return done(`${name}で登録しました`);
  },

  /** Makes the device's account a member of this site. */
  connect({ accounts, query, form: sent }) {
    const device = accounts.device(query.authToken);
    if (!sent) return page('くおるびに登録', form('', '登録する'));
    accounts.people[device.person].regist = true;
    return done('登録しました');
  },

  /** Signs the player in, once, and goes on to the page that he wanted. */
  login({ accounts, state, path, query, origin, refuse }) {
    const person = accounts.people[state.onetimeLogins?.[path]];
    if (!person) refuse(401, 'このアドレスはもう使えません。');
    delete state.onetimeLogins[path];
    // A game that was started with this server's address names it otherwise than we do.
    const { pathname, search, hash } = new URL(query.continue ?? '/web/', origin);
    const link = `<a href="..${escape(pathname + search + hash)}">つづける</a>`;
    return page(`${person.displayName || person.id}さん、こんにちは`, link);
  },

  web({ form: sent, state, refuse }) {
    if (!sent) return page('くおるび', `<p>これは練習用のページです。お問合せやご意見は、このサーバーを動かしている人だけが読めます。</p>${form(letter, '送る')}`);
    if (!sent.text?.trim()) refuse(400, '入力が足りません。');
    state.lettersToOperators = [...(state.lettersToOperators ?? []), sent.text.slice(0, LONGEST_LETTER)].slice(-KEPT_LETTERS);
    return done('お送りいただき、ありがとうございます');
  },
};
