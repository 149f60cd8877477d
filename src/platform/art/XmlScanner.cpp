/*
 * Turns the bytes of an art file into start, end and text tokens in one pass. open decodes them
 * into document_, and next moves at_ through it, keeping the names of unfinished elements in open_
 * so that end tags can be matched. nextChild, skipElement and elementText are loops over next.
 * Names and values are views into document_, or into rewritten_ where something had to be
 * replaced.
 */
#include "platform/art/XmlScanner.h"

#include <QStringDecoder>
#include <algorithm>

#include "platform/art/Art.h"

namespace {

[[noreturn]] void illFormed(const char* what) {
  throw ArtError(QStringLiteral("it isn't well-formed XML: ") + what);
}

// The range from '0' to ':' takes in the digits and the colon, which comes right after '9'. Zero
// is no name letter, so takeName stops at the end of the document.
bool isInName(char16_t c) {
  return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= ':') || c == '-' ||
         c == '_' || c == '.' || c >= 0xC0;
}

// A "\r\n" and a lone "\r" each become one "\n": "a\r\nb\rc" gives "a\nb\nc".
QByteArray withPlainLineEnds(const QByteArray& bytes) {
  QByteArray plain;
  plain.reserve(bytes.size());
  char last = 0;
  for (char c : bytes) {
    if (c != '\n' || last != '\r') plain += c == '\r' ? '\n' : c;
    last = c;
  }
  return plain;
}

/// Of what stands between "&" and ";".
char32_t characterOf(QStringView entity) {
  constexpr std::pair<QStringView, char> Named[] = {
      {u"lt", '<'}, {u"gt", '>'}, {u"amp", '&'}, {u"quot", '"'}, {u"apos", '\''}};
  for (const auto& [name, character] : Named) {
    if (entity == name) return character;
  }
  // toUInt gives 0 for what isn't a number, and unknown names give 0 too, so the control test
  // below refuses them all. Both "&#65;" and "&#x41;" give 'A'.
  char32_t code = entity.startsWith(u"#x")  ? entity.mid(2).toUInt(nullptr, 16)
                  : entity.startsWith(u'#') ? entity.mid(1).toUInt()
                                            : 0;
  bool isControl = code < ' ' && code != '\t' && code != '\n' && code != '\r';
  if (isControl || QChar::isSurrogate(code) || code > QChar::LastValidCodePoint) {
    illFormed("an unknown entity");
  }
  return code;
}

}  // namespace

void XmlScanner::open(const QByteArray& bytes) {
  QStringDecoder decoder(QStringDecoder::Utf8, QStringDecoder::Flag::Stateless);
  document_ = decoder(bytes.contains('\r') ? withPlainLineEnds(bytes) : bytes);
  // A zero inside the document would look like its end to the loops that stop at one.
  if (decoder.hasError() || bytes.contains('\0')) throw ArtError("it isn't an SVG picture");
  // A string ends in a zero, which stops every loop over letters of one kind.
  at_ = counted_ = reinterpret_cast<const char16_t*>(document_.utf16());
  end_ = at_ + document_.size();
}

XmlScanner::Token XmlScanner::next() {
  // readStart keeps an empty element out of open_, so its end is made up here.
  if (std::exchange(isEmptyElement_, false)) return Token::End;
  while (true) {
    if (open_.empty()) takeSpace();
    if (at_ == end_) illFormed("it ends too early");
    if (!take('<')) {
      if (open_.empty()) throw ArtError("it isn't an SVG picture");
      const char16_t* from = std::exchange(at_, std::find(at_, end_, '<'));
      text_ = {from, at_};
      if (text_.contains('&')) text_ = unescaped(text_, /*isValue=*/false);
      return Token::Text;
    }
    budget_.spend({200, 60});
    if (take('/')) {
      readEnd();
      return Token::End;
    }
    if (take('?')) {
      takeUntil(u"?>");
    } else if (!take('!')) {
      readStart();
      return Token::Start;
    } else if (rest().startsWith(u"--")) {
      // Goes past the opening dashes first, or "<!-->" would count as a whole comment.
      at_ += 2;
      takeUntil(u"-->");
    } else if (!open_.empty() && rest().startsWith(u"[CDATA[")) {
      // Drops the 7 letters of "[CDATA[". Entities stay as written here.
      text_ = takeUntil(u"]]>").mid(7);
      return Token::Text;
    } else {
      skipDocumentType();
    }
  }
}

bool XmlScanner::nextChild() {
  Token token = next();
  while (token == Token::Text) token = next();
  return token == Token::Start;
}

void XmlScanner::skipElement() {
  // An empty element gives both a start and an end, so it leaves the depth as it was.
  for (int depth = 1; depth > 0;) depth += nextChild() ? 1 : -1;
}

QString XmlScanner::elementText() {
  QString all;
  for (int depth = 1; depth > 0;) {
    Token token = next();
    if (token == Token::Text) all += text_;
    depth += (token == Token::Start) - (token == Token::End);
  }
  return all;
}

QStringView XmlScanner::attribute(QStringView name) const {
  auto found = std::ranges::find(attributes_, name, &Attribute::name);
  return found == attributes_.end() ? QStringView() : found->value;
}

int XmlScanner::lineNumber() {
  line_ += static_cast<int>(std::count(std::exchange(counted_, at_), at_, '\n'));
  return line_;
}

bool XmlScanner::take(char16_t wanted) {
  if (*at_ != wanted) return false;
  ++at_;
  return true;
}

bool XmlScanner::takeSpace() {
  const char16_t* from = at_;
  while (*at_ == ' ' || *at_ == '\n' || *at_ == '\t') ++at_;
  return at_ != from;
}

QStringView XmlScanner::takeName() {
  const char16_t* from = at_;
  while (isInName(*at_)) ++at_;
  if (at_ == from) illFormed(at_ == end_ ? "it ends too early" : "a name is missing");
  return {from, at_};
}

QStringView XmlScanner::takeUntil(QStringView mark) {
  qsizetype length = rest().indexOf(mark);
  if (length < 0) illFormed("it ends too early");
  return {std::exchange(at_, at_ + length + mark.size()), length};
}

QStringView XmlScanner::takeValue() {
  char16_t quote = *at_;
  if (!take('"') && !take('\'')) illFormed("a value lacks its quotes");
  const char16_t *from = at_, *to = at_;
  bool isPlain = true;
  for (; *to != quote; ++to) {
    // The zero that closes the string ends the loop when the quote is missing.
    if (*to == '<' || *to == 0) illFormed("a value doesn't end");
    isPlain &= *to >= ' ' && *to != '&';
  }
  at_ = to + 1;
  return isPlain ? QStringView(from, to) : unescaped({from, to}, /*isValue=*/true);
}

void XmlScanner::readStart() {
  name_ = takeName();
  attributes_.clear();
  // Attributes must be parted by space: in a="1"b="2" the loop ends before b, and the test for '>'
  // fails.
  while (takeSpace() && *at_ != '>' && *at_ != '/') {
    if (attributes_.size() == MaxAttributes) throw ArtError("an element has too many attributes");
    // The price grows because a new name is compared with those before it: 210 for the first, 2200
    // for the 200th.
    budget_.spend({.time = 210.0 + 10.0 * attributes_.size()});
    QStringView name = takeName();
    // An empty value is a view that isn't null, so a="" counts as present.
    if (!attribute(name).isNull()) illFormed("an attribute is there twice");
    takeSpace();
    if (!take('=')) illFormed("an attribute lacks its value");
    takeSpace();
    attributes_.push_back({name, takeValue()});
  }
  isEmptyElement_ = take('/');
  if (!take('>')) illFormed("a tag doesn't end");
  if (!isEmptyElement_) open_.push_back(name_);
}

void XmlScanner::readEnd() {
  if (open_.empty() || takeName() != open_.back()) illFormed("an end tag doesn't match");
  open_.pop_back();
  takeSpace();
  if (!take('>')) illFormed("a tag doesn't end");
}

/// Drawing programs name the standard one, which says nothing that matters here.
void XmlScanner::skipDocumentType() {
  // A '[' begins declarations inside the document. The search for '>' runs only once DOCTYPE has
  // been seen.
  if (!open_.empty() || !rest().startsWith(u"DOCTYPE") || takeUntil(u">").contains('[')) {
    throw ArtError("it has a document type of its own");
  }
}

/// In a value, the ends of lines and tabs are spaces.
QStringView XmlScanner::unescaped(QStringView raw, bool isValue) {
  budget_.spend({100 + 10.0 * raw.size(), 100 + 2.0 * raw.size()});
  // Views of the text survive when rewritten_ grows, since a moved QString keeps its letters where
  // they are.
  QString& text = rewritten_.emplace_back();
  text.reserve(raw.size());
  for (qsizetype i = 0; i < raw.size(); ++i) {
    if (raw[i] != '&') {
      text += isValue && raw[i] < u' ' ? u' ' : raw[i];
      continue;
    }
    qsizetype end = raw.indexOf(';', i);
    if (end < 0) illFormed("an unknown entity");
    // Added as it is, so "&#10;" in a value stays a line end while a plain one becomes a space.
    text += QChar::fromUcs4(characterOf(raw.mid(i + 1, end - i - 1)));
    i = end;
  }
  return text;
}
