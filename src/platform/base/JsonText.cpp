/*
 * Reads JSON straight from its text into whatever a reader fills. Json::parse puts a TextSource on
 * the text and calls the reader, which asks for the kind of value it wants; lists and maps come
 * back to the reader through inside, value by value. A reader that refuses a value gives back
 * false, and the value is passed over. Broken syntax calls fail instead, which ends all reading.
 * The text isn't copied, so it must outlive the source.
 */
#include <QJsonArray>
#include <QJsonDocument>
#include <charconv>
#include <string_view>
#include <unordered_map>

#include "platform/base/Record.h"

using Kind = FieldSource::Kind;

namespace {

constexpr int Deepest = 200;  // values inside each other

/// Reads values where they stand in the text. It always stands on the first character of the next
/// value, key or mark, or, after a fault, at the end.
class TextSource final : public FieldSource {
 public:
  explicit TextSource(const QByteArray& text) : at_(text.constData()), end_(at_ + text.size()) {
    skipBlank();
    value_ = at_;
  }

  bool isDamaged() const { return damaged_; }
  bool isAtEnd() const { return at_ == end_; }

  /// Of the value being read, also when a reader has taken it and then found it wrong.
  Kind kind() override { return value_ < end_ ? kindOf(*value_) : Kind::Nothing; }
  void null() override { word("null"); }
  double number() override {
    if (peek() == 't') return word("true"), 1;
    if (peek() == 'f') return word("false"), 0;
    double number = 0;
    // from_chars would also take "inf" and "nan", so a digit must stand first or second.
    bool starts = isDigit(peek()) || (at_ + 1 < end_ && isDigit(at_[1]));  // and no "-inf"
    auto [after, fault] = std::from_chars(at_, end_, number);
    // A number out of range isn't a fault: "1e999" leaves 0.
    if (!starts || fault == std::errc::invalid_argument) {
      fail();
    } else {
      at_ = after;
      skipBlank();
    }
    return number;
  }
  QString text() override {
    // Must stand on the opening quote. It is stepped over by hand because take would also swallow
    // blanks that belong to the text.
    const char* from = ++at_;
    while (at_ < end_ && *at_ != '"' && *at_ != '\\') ++at_;
    QString text = QString::fromUtf8(from, at_ - from);
    while (peek() == '\\') {
      ++at_;
      text += escaped();
      from = at_;
      while (at_ < end_ && *at_ != '"' && *at_ != '\\') ++at_;
      text += QString::fromUtf8(from, at_ - from);
    }
    take('"');
    return text;
  }
  void elements(void* into, Read read) override {
    inside([&](std::string_view key) {
      return read(into, QString::fromUtf8(key.data(), key.size()), *this);
    });
  }
  bool record(const RecordType& type, void* record) override {
    if (peek() != '{') return false;
    const Fields& fields = fieldsOf(type);
    inside([&](std::string_view key) {
      // Unknown keys give back false, so inside passes over their values.
      auto field = fields.find(key);
      if (field == fields.end()) return false;
      if (field->second->read(*this, static_cast<char*>(record) + field->second->offset)) {
        return true;
      }
      record_detail::reportUnreadable(type.name + "." + field->second->name, *this);
      return false;
    });
    return true;
  }
  Ref<Object> object(const RecordType* type) override {
    if (peek() != '{') return nullptr;
    // findType only looks ahead, so record goes through the whole object again, "type" included.
    if (type && type->classNamed) type = type->classNamed(findType());
    if (!type || !type->create) return nullptr;
    Ref<Object> made = type->create();
    record(*type, type->recordOf(made.get()));
    return made;
  }
  const QJsonValue* json() override {
    const char* from = at_;
    skip();
    // QJsonDocument reads only a list or a map at the top, so the value is wrapped: 5 becomes [5].
    // The result holds until the next call.
    QByteArray list = "[" + QByteArray(from, at_ - from) + "]";
    json_ = QJsonDocument::fromJson(list).array().at(0);
    if (json_.isUndefined()) fail();
    return &json_;
  }

 private:
  using Fields = std::unordered_map<std::string_view, const RecordType::Field*>;

  /// Calls with the key (none in a list) of each value in the present one, standing before that
  /// value. It's passed over where the call gives back false.
  template <class F>
  void inside(F each) {
    // Levels nest on the call stack, which this bounds: 200 are read, the 201st fails.
    if (++depth_ > Deepest) return fail();
    const char* outer = value_;
    char close = *at_ == '{' ? '}' : ']';
    take(*at_);
    bool isEmpty = peek() == close;
    while (!damaged_ && !isEmpty) {
      std::string_view name;
      if (close == '}') name = key();
      const char* start = value_ = at_;
      // Also refuses a comma before the closing mark: in "[1,]" the next value would start with
      // ']'.
      if (kind() == Kind::Nothing) return fail();
      // The reader may have stopped anywhere in the value, so skipping starts over from its
      // beginning. After a fault at_ must stay at the end.
      if (!each(name) && !damaged_) {
        at_ = start;
        skip();
      }
      if (peek() != ',') break;
      take(',');
    }
    take(close);
    // Makes kind speak of the list or map again, not of its last value.
    value_ = outer;
    --depth_;
  }

  /// Reads a key and what parts it from its value. It holds until the next one is read.
  std::string_view key() {
    const char* from = at_ + 1;
    if (peek() != '"') return fail(), std::string_view();
    while (++at_ < end_ && *at_ != '"' && *at_ != '\\') {
    }
    std::string_view key(from, at_ - from);
    if (peek() == '\\') {
      // A key with escapes can't be a view of the document, so it's read again from its quote and
      // kept in unusualKey_.
      at_ = from - 1;
      unusualKey_ = text().toUtf8();
      key = {unusualKey_.constData(), static_cast<size_t>(unusualKey_.size())};
    } else {
      take('"');
    }
    take(':');
    return key;
  }

  /// What the object before us says under "type"; most often that is its first key.
  QString findType() {
    const char* start = at_;
    QString type;
    take('{');
    while (peek() == '"') {
      if (key() == "type" && peek() == '"') {
        type = text();
        break;
      }
      skip();
      if (peek() == ',') take(',');
    }
    if (!damaged_) at_ = start;
    return type;
  }

  // Counts open brackets instead of recursing: for [1,{"a":2}] open goes 1, 2, 1, 0. A plain value
  // ends after one round.
  void skip() {
    int open = 0;
    do {
      switch (char first = peek()) {
        case '{':
        case '[':
          ++open;
          take(first);
          break;
        case '}':
        case ']':
          --open;
          take(first);
          break;
        case ',':
        case ':':
          take(first);
          break;
        case '"':
          while (++at_ < end_ && *at_ != '"') at_ += *at_ == '\\';
          take('"');
          break;
        default:
          first == 'n' ? null() : void(number());
      }
    } while (open > 0 && !damaged_);
  }

  QString escaped() {
    static constexpr std::string_view names = "\"\\/bfnrt", meanings = "\"\\/\b\f\n\r\t";
    char name = peek();
    if (at_ < end_) ++at_;
    if (size_t at = names.find(name); at != names.npos) return QChar::fromLatin1(meanings[at]);
    std::uint16_t unit = 0;
    // All four digits must be hexadecimal. Each escape gives one UTF-16 unit, so a character
    // written as a pair comes together when text joins the two.
    if (name != 'u' || end_ - at_ < 4 || std::from_chars(at_, at_ + 4, unit, 16).ptr != at_ + 4) {
      return fail(), QString();
    }
    at_ += 4;
    return QChar(unit);
  }

  // Builds the table of a type once. record keeps the reference while nested records add theirs,
  // which an unordered_map allows. The keys point into names_, whose byte arrays keep their
  // letters in place as it grows.
  const Fields& fieldsOf(const RecordType& type) {
    auto [known, isNew] = fields_.try_emplace(&type);
    if (isNew) {
      for (const RecordType::Field& field : type.fields) {
        const QByteArray& name = names_.emplace_back(field.name.toUtf8());
        known->second[{name.constData(), static_cast<size_t>(name.size())}] = &field;
      }
    }
    return known->second;
  }

  static Kind kindOf(char first) {
    switch (first) {
      case 'n':
        return Kind::Null;
      case 't':
      case 'f':
        return Kind::Flag;
      case '"':
        return Kind::Text;
      case '[':
        return Kind::List;
      case '{':
        return Kind::Map;
      default:
        return first == '-' || isDigit(first) ? Kind::Number : Kind::Nothing;
    }
  }
  static bool isDigit(char c) { return c >= '0' && c <= '9'; }
  char peek() const { return at_ < end_ ? *at_ : '\0'; }
  void take(char expected) {
    // In skip, a text that breaks off after a backslash leaves at_ one past the end, hence ">=".
    if (at_ >= end_ || *at_ != expected) return fail();
    ++at_;
    skipBlank();
  }
  void word(std::string_view word) {
    if (std::string_view(at_, end_ - at_).substr(0, word.size()) != word) return fail();
    at_ += word.size();
    skipBlank();
  }
  void skipBlank() {
    while (at_ < end_ && (*at_ == ' ' || *at_ == '\n' || *at_ == '\r' || *at_ == '\t')) ++at_;
  }
  // With at_ at the end, peek gives '\0' and the loops stop by themselves. value_ stays, so kind
  // can still tell what was being read.
  void fail() {
    damaged_ = true;
    at_ = end_;
  }

  const char* at_;
  const char* end_;
  const char* value_;  // where the value begins that is being read
  bool damaged_ = false;
  int depth_ = 0;
  QByteArray unusualKey_;  // one with escapes
  QJsonValue json_;
  std::unordered_map<const RecordType*, Fields> fields_;
  std::vector<QByteArray> names_;
};

}  // namespace

Result<> Json::parse(const QByteArray& text, void* into, bool (*read)(FieldSource&, void*)) {
  TextSource source(text);
  bool isValue = source.kind() != Kind::Nothing;
  bool done = isValue && read(source, into);
  // Damage is looked at first, since a reader also gives up on broken text. What is left over
  // counts only after success, as a refused value may not have been read through.
  if (!isValue || source.isDamaged() || (done && !source.isAtEnd())) {
    return Error(Error::Kind::Data, "the answer isn't JSON, or breaks off");
  }
  if (!done) return Error(Error::Kind::Data, "the answer holds something else");
  return {};
}
