#include "platform/text/LineBreaks.h"

#include <QTextBoundaryFinder>
#include <algorithm>
#include <limits>

namespace {

enum class Kind : std::uint8_t { Mark, Opening, Hiragana, Katakana, Kanji, Latin };

constexpr double ScarceLine = 1000, CheapLine = 5;
// What a line's beginning costs: after a phrase, before a word that leans on it more or less,
// between a noun and its verb, before an ending or a particle, inside a word, and where none may
// be.
constexpr double Phrase = 2, Leaning = 5, Close = 8, Tied = 20, Ending = 30, Word = 40,
                 Forbidden = 80;

Kind kindOf(QChar letter) {
  ushort code = letter.unicode();
  if (code == 0x30FC || (code >= 0x30A1 && code <= 0x30FA)) return Kind::Katakana;
  if (code >= 0x3041 && code <= 0x309F) return Kind::Hiragana;
  if (code == 0x3005 || (code >= 0x3400 && code <= 0x9FFF)) return Kind::Kanji;
  bool opens = letter.category() == QChar::Punctuation_Open ||
               letter.category() == QChar::Punctuation_InitialQuote;
  if (opens) return Kind::Opening;
  // A sign such as ＋ or 〜 belongs to what follows.
  bool joins = letter.isLetterOrNumber() || letter.isSurrogate() ||
               letter.category() == QChar::Symbol_Math ||
               letter.category() == QChar::Symbol_Currency ||
               letter.category() == QChar::Punctuation_Dash;
  return joins ? Kind::Latin : Kind::Mark;
}

bool closes(QChar letter) {
  return letter.category() == QChar::Punctuation_Close ||
         letter.category() == QChar::Punctuation_FinalQuote;
}

/// The polite お and ご belong to the word that they stand before.
Kind kindAt(const QString& text, int at) {
  bool isPolite = (text[at] == u'お' || text[at] == u'ご') && at + 1 < text.size() &&
                  kindOf(text[at + 1]) == Kind::Kanji;
  return isPolite ? Kind::Kanji : kindOf(text[at]);
}

/// Terms that would pass for two words.
constexpr std::pair<QStringView, QStringView> Terms[] = {
    {u"ぽむる", u"友"}, {u"ほしい", u"もの"}, {u"気に", u"入"}};

/// As between 引き and 出し, or 使い and 方.
bool isInCompound(const QString& text, int at) {
  QStringView before = QStringView(text).first(at), after = QStringView(text).mid(at);
  auto isHere = [&](auto& term) {
    return before.endsWith(term.first) && after.startsWith(term.second);
  };
  if (std::ranges::any_of(Terms, isHere)) return true;
  if (at < 2 || kindOf(text[at - 2]) != Kind::Kanji || kindOf(text[at]) != Kind::Kanji)
    return false;
  return QStringView(u"きりけれべみえしびちぎげめねせ").contains(text[at - 1]) ||
         (text[at - 1] == u'い' && QStringView(u"方物合出").contains(text[at]));
}

bool isOneOf(QStringView pairs, const QString& text, int at) {
  return at + 2 <= text.size() && pairs.contains(QStringView(text).mid(at, 2));
}

/// How words of hiragana begin: groups of a first letter and all that come second. They were
/// gathered from the game's own texts. When a new text's line ends amid a phrase, find the word
/// that should have begun the next one, and add its second letter to the group of its first.
constexpr QStringView Beginnings =
    u" あいうおかがきくけげこごさしじすずそたっつてとなのまめやらりるれわん"
    u" いいきくけこずそちっつなやよらるれろわ うえかたちっどふまみめれろわん えがきほらん"
    u" おうおかがきこさしじすせそただちつてでとどなにねはばひふへべほぼまみむめもやゆよれわん"
    u" かいえかがきざせぜぞちっどねびぶわん がん きいえきくけこずせっつねみもゅょらりれん"
    u" くさすただまもやらりるれろわ けいさすっ げん"
    u" こいうえおげこただちとどなのびぼまむもれん ごあきちはほめら"
    u" さあいかがくげさしせそっびまむめらわ しあおきごじずぜそつとなばぼまむゅよらりるれん"
    u" じつぶゅょ すいうきくぐこごじすってでべまみもるれ ずいっ せいかくっつまん ぜいっひん"
    u" そうえこざしだちっのばられろん たおかくこすずそただつてどぬねのびぶべまめりれ だいれ"
    u" ちいかがこゃょ つかきぎくけたづなばぶめもよらりるれ てつ できたるん"
    u" とがきくけこじちってどなばびべまもりるれろん どうこちなのれん"
    u" なおかがきさぜぞっつでにべまめらりるろん にがぎげじ ぬいくけれ ねがぐこじむるん"
    u" のこせぞばびぼむりん はえさしじずただちっねやれん"
    u" ひいかきくけげさだっつとなびみもゃやよらるろん"
    u" ふいうえかくさしただっつとねはむやゆりるわん ぶどらん へいがっやらりん"
    u" ほうかこしそっとどめん ぼうく ぽかっむ まあいえぎくけこずただちっとどねばぶめもよわ"
    u" みえかがぎごずせたちつどなみらるん むかけこしすずつねらり めいくずでぶ"
    u" もうぐっどのめらん やあきけさすっつまめ ゆいうかきげずたっびめる"
    u" よいうかくけごしすそてばびふぶむろわん りっん れん わあかがくけすずたっにもらるれん ";

bool beginsWord(const QString& text, int at) {
  if (at < 0 || at + 2 > text.size()) return false;
  const QChar start[] = {u' ', text[at]};
  qsizetype group = Beginnings.indexOf(QStringView(start, 2));
  if (group < 0) return false;
  QStringView seconds = Beginnings.mid(group + 2);
  return seconds.first(seconds.indexOf(u' ')).contains(text[at + 1]);
}

/// Most particles may also end a word, such as なに or ひと, or begin one after a mark.
bool endsWithParticle(const QString& text, int end) {
  QChar last = text[end - 1];
  if (last == u'を') return true;
  if (end < 2 || (kindOf(text[end - 2]) == Kind::Mark && !closes(text[end - 2]))) return false;
  return QStringView(u"への").contains(last) ||
         (QStringView(u"がはにでとも").contains(last) && !beginsWord(text, end - 2));
}

/// Among hiragana, a phrase ends with a particle that a new word follows. The endings of verbs and
/// what hangs on them stay together, as in 上がると and 読み込めませんでした.
double disturbanceInHiragana(const QString& text, int at) {
  QChar last = text[at - 1];
  bool begins = beginsWord(text, at) || last == u'を';
  bool leans = isOneOf(u"こと とき とこ もの なる なり なっ でき くだ ござ ほし", text, at);
  if (endsWithParticle(text, at)) {
    if (leans || isOneOf(u"ある あり いる いま する", text, at)) return Leaning;
    if (begins) return Phrase;
  }
  if (isOneOf(u"よう ため", text, at) && QStringView(u"るたい").contains(last)) return Leaning;
  if (leans || (begins && last == u'て')) return Close;
  return last == u'っ' ? Word : Ending;
}

/// How much it disturbs when a line begins there.
double disturbance(const QString& text, int at) {
  if (QStringView(u"ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮー々").contains(text[at]))
    return Forbidden;
  Kind before = kindAt(text, at - 1), after = kindAt(text, at);
  // What follows a closing bracket mostly belongs to it, as in 「はい」を.
  bool isBound = closes(text[at - 1]) && after == Kind::Hiragana;
  if ((before == Kind::Mark && !isBound) || after == Kind::Opening) return 0;
  bool isLoneLetter = at + 1 < text.size() && kindOf(text[at + 1]) == Kind::Mark;
  if (isLoneLetter) return Word;
  if (isInCompound(text, at)) return Tied;
  if (before == Kind::Hiragana) {
    if (after == Kind::Hiragana) return disturbanceInHiragana(text, at);
    return text[at - 1] == u'っ' ? Word : Phrase;
  }
  if (after == Kind::Hiragana) {
    return isOneOf(u"する され させ して しま した しよ でき くだ", text, at) ? Tied : Ending;
  }
  return before == after || before == Kind::Latin ? Word : Close;
}

/// A last line of one or two letters looks like a mistake.
double loneliness(QStringView lastLine) {
  auto isLetter = [](QChar letter) { return kindOf(letter) != Kind::Mark; };
  return std::ranges::count_if(lastLine, isLetter) > 2 ? 0 : 8;
}

}  // namespace

std::vector<int> LineBreaks::choose(const QString& text, const std::vector<double>& advances,
                                    double width, const std::vector<int>& known, bool mayGrow) {
  constexpr double Never = std::numeric_limits<double>::infinity();
  const int end = int(text.size());
  const double aLine = mayGrow ? CheapLine : ScarceLine;
  std::vector<double> price(end + 1, Never);  // of a line's beginning there
  for (int at : known) price[at] = Forbidden;
  QTextBoundaryFinder finder(QTextBoundaryFinder::Line, text);
  for (auto at = finder.toNextBoundary(); at >= 0 && at < end; at = finder.toNextBoundary()) {
    price[at] = disturbance(text, int(at));
  }

  struct Place {
    int at;
    double x;
    double cost = 0;  // of the best way to get there
    size_t previous = 0;
  };
  std::vector<Place> places{{0, 0}};
  size_t paragraph = 0;
  double x = 0, ink = 0;  // spaces at a line's end may stick out
  for (int at = 1; at <= end; ++at) {
    x += advances[at - 1];
    if (!text[at - 1].isSpace()) ink = x;
    bool endsParagraph = at == end || text[at - 1] == QChar::LineSeparator;
    if (!endsParagraph && price[at] == Never) continue;
    Place place{at, x, Never};
    for (size_t from = places.size(); from-- > paragraph;) {
      double room = 1 - (ink - places[from].x) / width;
      bool isTooWide = room < -0.001;
      if (isTooWide && from + 1 < places.size()) break;
      double cost = places[from].cost + (isTooWide ? 10 * ScarceLine : aLine);
      int start = places[from].at;
      cost += endsParagraph ? loneliness(QStringView(text).mid(start, at - start))
                            : price[at] + 25 * room * room;
      if (cost < place.cost) place.cost = cost, place.previous = from;
    }
    if (endsParagraph) paragraph = places.size();
    places.push_back(place);
  }
  std::vector<int> starts;
  for (size_t at = places.back().previous; at > 0; at = places[at].previous) {
    starts.push_back(places[at].at);
  }
  std::ranges::reverse(starts);
  return starts;
}

std::vector<int> LineBreaks::insidePhrases(const QString& text) {
  constexpr int LongestPhrase = 20;  // a row of letters without any break takes long to lay out
  std::vector<int> places;
  qsizetype phrase = 0;  // where it begins
  QTextBoundaryFinder finder(QTextBoundaryFinder::Line, text);
  for (auto at = finder.toNextBoundary(); at >= 0 && at < text.size();
       at = finder.toNextBoundary()) {
    if (disturbance(text, int(at)) >= Tied && at - phrase < LongestPhrase) {
      places.push_back(int(at));
    } else {
      phrase = at;
    }
  }
  return places;
}
