// What may not be said to others. Children write without kanji and blanks, so each of these also stands in
// ordinary sentences, where one word ends and the next begins: はじめた|ばかり, じゃあ|ほか, たのしかった|し|ね.
// What is before and behind tells which it is.
const BAD_WORDS = {
  ばか: [
    /(?<![ぁ-ん])ばか(?!り|す(?!ぎ)|さ[れせ])/,
    // Not そば|か, and neither たべれば|かならず nor いけば|かえる.
    /(?<!こと|(?<!く)そ|さ|や)ばか(?![ぁ-ん])/,
    /(?<!こと|(?<!く)そ|さ|や)ばか(?=[だはとをげ]|で(?!ん)|じゃ|な[のんやこ]|に[しす]|[めねよか](?![ぁ-ん]))/,
    /ばか(?=って[いゆ][うわ]|っぽ|みたい|や[ろつ]|もの|たれ|さん|らしい|ばか|あほ)/,
  ],
  あほ: [/(?<!ゃ)あほ(?!うど)(?<![まさあなわは]あほ(?=か[のにはも]|[んらっしめどうい]))/],
  しね: [
    /(?<![ぁ-ん少話返探越干試])しね(?![んま])/,
    /(?<=(?:おまえ|お前|きみ|んた|いつ|んな)は?|はやく|もう|すぐ|まじ|ばか|あほ|しね)しね(?![んま])/,
  ],
};

/** The first of them, if there is one. */
export const badWordIn = (text) =>
  Object.keys(BAD_WORDS).find((word) => BAD_WORDS[word].some((place) => place.test(text)));
