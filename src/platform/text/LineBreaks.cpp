#include "platform/text/LineBreaks.h"

#include <QTextBoundaryFinder>
#include <algorithm>
#include <limits>

namespace {

enum class Kind : std::uint8_t { Mark, Opening, Hiragana, Katakana, Kanji, Latin };

constexpr double ScarceLine = 1000, CheapLine = 5, Forbidden = 50;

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

bool endsWithParticle(const QString& text, int end) {
  QChar last = text[end - 1];
  if (last == u'を') return true;
  if (end < 2) return false;
  Kind word = kindOf(text[end - 2]);
  if (last == u'へ' && text[end - 2].isDigit()) return false;  // as in 50へらす
  // After a kanji the others may be the end of a verb.
  return (word == Kind::Kanji && QStringView(u"はのへ").contains(last)) ||
         ((word == Kind::Katakana || word == Kind::Latin || closes(text[end - 2])) &&
          QStringView(u"はのへがにでともや").contains(last));
}

/// As between 引き and 出し, or 使い and 方.
bool isInCompound(const QString& text, int at) {
  if (at < 2 || kindOf(text[at - 2]) != Kind::Kanji || kindOf(text[at]) != Kind::Kanji)
    return false;
  return QStringView(u"きりけれべみえしびちぎげめねせ").contains(text[at - 1]) ||
         (text[at - 1] == u'い' && QStringView(u"方物").contains(text[at]));
}

/// Among hiragana, where one word ends and the next begins is guessed from the commonest of them.
double disturbanceInHiragana(const QString& text, int at) {
  auto isNext = [rest = QStringView(text).mid(at)](const char16_t* word) {
    return rest.startsWith(QStringView(word));
  };
  constexpr const char16_t* Endings[] = {u"です", u"でし", u"だよ", u"だね",
                                         u"って", u"った", u"ので"};
  constexpr const char16_t* Words[] = {u"こと",   u"とき", u"ため", u"もの",  u"なる", u"なり",
                                       u"なっ",   u"なく", u"でき", u"くだ",  u"しま", u"ように",
                                       u"ような", u"ほし", u"もら", u"ありが"};
  // Hardly any word begins with one of these, but many end so, verbs above all.
  if (QStringView(u"らりるれろ").contains(text[at])) return 16;
  if (std::ranges::any_of(Endings, isNext)) return 12;
  if (std::ranges::any_of(Words, isNext)) return 4;
  bool followsParticle = at >= 3 && QStringView(u"がはも").contains(text[at - 1]) &&
                         kindOf(text[at - 2]) == Kind::Hiragana &&
                         kindOf(text[at - 3]) == Kind::Hiragana;
  return followsParticle ? 4 : 9;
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
  if (isLoneLetter) return 14;
  if (endsWithParticle(text, at)) return 1;
  if (QStringView(u"っッ").contains(text[at - 1]) || isInCompound(text, at)) return 10;
  if (before == Kind::Hiragana) {
    return after == Kind::Hiragana ? disturbanceInHiragana(text, at) : 1;
  }
  if (before == after) return 10;
  return after == Kind::Hiragana || before == Kind::Latin ? 7 : 4;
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
