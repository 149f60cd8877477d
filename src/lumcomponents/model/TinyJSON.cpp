/*
 * Reads JSON leniently in one pass. The first character decides in value which reader takes over;
 * object and array share the loop in entries, which comes back to value for what is nested. The
 * readers use up rest_ from the front through take, and it only views the text, which must outlive
 * the cursor. Malformed input raises no error: what could be read is returned.
 */
#include "lumcomponents/model/TinyJSON.h"

#include <charconv>

#include "lumcomponents/model/Model.h"

namespace {

QString unescaped(const QString& text) {
  static constexpr QStringView Letters = u"bfnrt", Controls = u"\b\f\n\r\t";
  QString result;
  for (qsizetype at = 0; at < text.size(); ++at) {
    if (text[at] != u'\\' || at + 1 == text.size()) {
      result += text[at];
    } else if (QChar sign = text[++at]; sign == u'u') {
      result += QChar(QStringView(text).mid(at + 1, 4).toUShort(nullptr, 16));
      at += 4;
    } else {
      // The two strings match by position: "n" is at 2 in both. Other signs, such as a quote or
      // slash, stand for themselves.
      result += Letters.contains(sign) ? Controls[Letters.indexOf(sign)] : sign;
    }
  }
  return result;
}

/// Never goes backwards, and so always comes to an end.
class JsonCursor {
 public:
  explicit JsonCursor(QStringView text) : rest_(text) {}

  Value readAll() {
    skipBlank();
    // Only an object or array counts at the top: a bare 5 gives an empty Value.
    Value all = peek() == u'{' || peek() == u'[' ? value() : Value();
    return isTooDeep_ ? Value() : all;
  }

 private:
  QChar peek() const { return rest_.isEmpty() ? QChar() : rest_.front(); }
  QStringView take(qsizetype count) {
    QStringView taken = rest_.left(count);
    rest_ = rest_.sliced(taken.size());
    return taken;
  }
  /// From the present character to the last one in a row that fits.
  QStringView takeRun(QStringView fitting) {
    // The first character is taken unchecked, so even an unexpected one is used up and the reading
    // moves on.
    qsizetype end = 1;
    while (end < rest_.size() && fitting.contains(rest_[end])) ++end;
    return take(end);
  }
  void skipBlank() {
    while (!rest_.isEmpty() && peek() <= u' ') take(1);
  }

  Value value() {
    QChar first = peek();
    if (first == u'{') return object();
    if (first == u'[') return array();
    // The end of the string is found before entities are decoded, so "&quot;" can't close it.
    if (first == u'"') return unescaped(Model::decodeEntities(quoted()));
    if (first == u'-' || (first >= u'0' && first <= u'9')) return number();
    if (first == u'n') return take(4), QString();
    return takeRun(u"abcdefghijklmnopqrstuvwxyz").toString();
  }

  double number() {
    QByteArray run = takeRun(u"0123456789-+.eE").toLatin1();
    double number = NAN;
    // When the run is no number, such as a lone "-", the value stays NAN.
    std::from_chars(run.begin(), run.end(), number);
    return number;
  }

  /// As it is written.
  QString quoted() {
    take(1);
    qsizetype end = 0;
    while (end < rest_.size() && rest_[end] != u'"') end += rest_[end] == u'\\' ? 2 : 1;
    QString text = take(end).toString();
    take(1);
    return text;
  }

  Value object() {
    ValueMap members;
    entries(u'}', [&] {
      QString key = quoted();
      qsizetype colon = rest_.indexOf(u':');
      // Without a colon the rest is used up, which also ends the loops around this object.
      take(colon < 0 ? rest_.size() : colon + 1);
      skipBlank();
      members[key] = value();
    });
    return members;
  }

  Value array() {
    ValueList elements;
    entries(u']', [&] { elements.push_back(value()); });
    return elements;
  }

  template <class Read>
  void entries(QChar closing, Read read) {
    if (++depth_ > TinyJSON::MaxDepth) {
      // The emptied rest makes the open loops stop, and the mark makes readAll drop what they
      // gathered.
      isTooDeep_ = true;
      rest_ = {};
    }
    do {
      // Takes the opening bracket in the first turn and a comma in later ones, so "[1,]" gives one
      // element.
      take(1);
      skipBlank();
      if (rest_.isEmpty() || peek() == closing) break;
      read();
      skipBlank();
    } while (peek() == u',');
    take(1);
    --depth_;
  }

  QStringView rest_;
  int depth_ = 0;
  bool isTooDeep_ = false;
};

}  // namespace

Value TinyJSON::parse(const QString& json) {
  return JsonCursor(json).readAll();
}
