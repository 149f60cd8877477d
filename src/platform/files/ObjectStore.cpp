/*
 * Turns a record and the objects it leads to into bytes, and back. ByteSink writes the values
 * behind room for a header, then the table of classes, and fills in the header last. ByteSource
 * checks header and sum, loads the table and then walks the values as the caller's type asks.
 * Fields are matched by name, so a type may gain, lose or reorder them. An object is written once
 * and referred to by its place afterwards, which keeps shared objects shared and lets them form
 * circles.
 */
#include "platform/files/ObjectStore.h"

#include <algorithm>
#include <cstring>
#include <string>
#include <unordered_map>

// A stored value is a tag and what belongs to it; numbers without a tag of their own are written in
// sevens of bits. Behind the values stands the table of classes: for each its alias and its fields'
// names. So a record is its class's number and the values in that order.

using Kind = FieldSource::Kind;

namespace {

// These numbers stand in stored files, so moving one makes older files read wrongly. Since Small
// is 32, a single byte holds the numbers 0 to 223.
enum Tag : std::uint8_t {
  Nothing,
  Null,
  False,
  True,
  Whole,       // sign in the lowest bit
  Real,        // 8 bytes
  Date,        // 8 bytes, epoch milliseconds
  Narrow,      // a text of characters below 256, one byte each
  Wide,        // any other text, two bytes each
  List,        // count, values
  Map,         // count, then each time a text and a value
  Record,      // class, values
  Again,       // an object that is stored at another place
  Small = 32,  // this and all above are the numbers from 0 on
};

// Takes 16 bytes and is copied as it lies in memory, in the machine's byte order. The first value
// therefore stands at place 16.
struct Header {
  char mark[4] = {'p', 'o', 'b', '1'};  // the last one is the version of this form
  std::uint32_t classes = 0;            // where their table begins
  std::uint64_t sum = 0;                // of all that follows, and the place above
};

constexpr int Deepest = 200;  // values inside each other

// Takes eight bytes at a time and fills up the last word with zeros. The sum starts from the
// count, so three bytes and the same three with a zero behind them differ, though their words are
// equal. Overflow wraps, as unsigned numbers do.
std::uint64_t sumOf(const char* bytes, size_t count) {
  std::uint64_t sum = count;
  while (count > 0) {
    std::uint64_t word = 0;
    size_t size = std::min(count, sizeof word);
    std::memcpy(&word, bytes, size);
    sum = (sum ^ word) * 0x9E3779B97F4A7C15u;
    sum ^= sum >> 32;
    bytes += size;
    count -= size;
  }
  return sum;
}

class ByteSink final : public FieldSink {
 public:
  ByteSink() : bytes_(sizeof(Header), '\0') {}

  void empty(Kind kind) override { tag(kind == Kind::Nothing ? Nothing : Null); }
  void flag(bool flag) override { tag(flag ? True : False); }
  void number(double number) override {
    // Below 2^53 a double holds every whole number exactly. Anything larger, infinite or not a
    // number gets whole = 0 without a cast that would be undefined, differs from it and is stored
    // as Real. So is 0.5, and also -0, whose sign a whole number would lose.
    constexpr double Exact = 1LL << 53;
    auto whole = std::abs(number) < Exact ? static_cast<std::int64_t>(number) : 0;
    if (static_cast<double>(whole) != number || (whole == 0 && std::signbit(number))) {
      tag(Real);
      fixed(number);
    } else if (whole >= 0 && whole < 256 - Small) {
      tag(Small + whole);
    } else {
      tag(Whole);
      // The number -3 becomes 3 << 1 | 1 = 7, and 300 becomes 600.
      count(static_cast<std::uint64_t>(std::abs(whole)) << 1 | (whole < 0));
    }
  }
  void date(const QDateTime& date) override {
    tag(Date);
    fixed(date.toMSecsSinceEpoch());
  }
  void text(const QString& text) override {
    // The bits of all characters together: below 256 only if each one is.
    char16_t all = 0;
    for (QChar unit : text) all |= unit.unicode();
    tag(all < 256 ? Narrow : Wide);
    count(text.size());
    if (all < 256) {
      for (QChar unit : text) tag(unit.unicode());
    } else {
      bytes_.append(reinterpret_cast<const char*>(text.utf16()), 2 * text.size());
    }
  }
  // No mark ends a list or map, so exactly as many values must follow as are announced here; for a
  // map, each with its key before it.
  void open(Kind kind, size_t size) override {
    deeper();
    tag(kind == Kind::List ? List : Map);
    count(size);
  }
  void key(const QString& key) override { text(key); }
  void close() override { --depth_; }
  void record(const RecordType& type, const void* record) override {
    deeper();
    tag(Record);
    // Classes are numbered by first use, and the number is the place in classes_, in whose order
    // finish() writes the table.
    auto [known, isNew] = numbers_.try_emplace(&type, classes_.size());
    if (isNew) classes_.push_back(&type);
    count(known->second);
    for (const RecordType::Field& field : type.fields) {
      field.write(*this, static_cast<const char*>(record) + field.offset);
    }
    close();
  }
  void object(const Ref<Object>& object, const RecordType* type) override {
    // The place is that of the tag about to be written. It is noted before the fields, so an
    // object that leads back to itself meets its own entry and ends as Again instead of going
    // round forever.
    auto [known, isNew] = objects_.try_emplace(object.get(), bytes_.size());
    if (!isNew) {
      tag(Again);
      return count(known->second);
    }
    // The object's own type goes before the declared one, so that the fields of a derived class
    // are stored too.
    if (const RecordType* own = RecordType::find(*object)) type = own;
    if (!type) throw WrongType(object->toString().toStdString() + " has no alias to be stored by");
    record(*type, type->recordOf(object.get()));
  }

  QByteArray finish() {
    Header header;
    header.classes = bytes_.size();
    count(classes_.size());
    for (const RecordType* type : classes_) {
      text(type->alias);
      count(type->fields.size());
      for (const RecordType::Field& field : type->fields) text(field.name);
    }
    // The table's place is added because the sum starts behind the header; a change to it would go
    // unnoticed otherwise.
    header.sum =
        header.classes + sumOf(bytes_.data() + sizeof header, bytes_.size() - sizeof header);
    std::memcpy(bytes_.data(), &header, sizeof header);
    return QByteArray(bytes_.data(), bytes_.size());
  }

 private:
  void deeper() {
    if (++depth_ > Deepest) throw std::length_error("too many records inside each other");
  }
  void tag(int tag) { bytes_.push_back(static_cast<char>(tag)); }
  // Lowest seven bits first; the top bit says that more follow. 600 = 4 * 128 + 88 is written as
  // 216, 4.
  void count(std::uint64_t count) {
    for (; count > 127; count >>= 7) tag(128 | (count & 127));
    tag(count);
  }
  template <class T>
  void fixed(T value) {
    bytes_.append(reinterpret_cast<const char*>(&value), sizeof value);
  }

  std::string bytes_;
  std::vector<const RecordType*> classes_;
  std::unordered_map<const RecordType*, size_t> numbers_;
  std::unordered_map<const Object*, size_t> objects_;
  int depth_ = 0;
};

class ByteSource final : public FieldSource {
 public:
  /// Stands before the first value then.
  explicit ByteSource(const QByteArray& bytes) : bytes_(bytes.constData()), end_(bytes.size()) {
    if (!readClasses()) fail();
  }

  bool isDamaged() const { return damaged_; }
  bool lacksFields() const { return lacksFields_; }

  Kind kind() override {
    switch (peek()) {
      case Nothing:
        return Kind::Nothing;
      case Null:
        return Kind::Null;
      case False:
      case True:
        return Kind::Flag;
      case Date:
        return Kind::Date;
      case Narrow:
      case Wide:
        return Kind::Text;
      case List:
        return Kind::List;
      case Map:
        return Kind::Map;
      case Record:
      case Again:
        return Kind::Record;
      default:
        return Kind::Number;
    }
  }
  void null() override { take(); }
  double number() override {
    // Flags and dates can be read as numbers too: True gives 1, False 0, a date its milliseconds.
    // The byte 37 gives 5, and Whole with 7 gives -3.
    int tag = take();
    if (tag >= Small) return tag - Small;
    if (tag == Real) return fixed<double>();
    if (tag == Date) return static_cast<double>(fixed<std::int64_t>());
    if (tag != Whole) return tag == True;
    std::uint64_t bits = bitsOfSeven();
    return bits & 1 ? -static_cast<double>(bits >> 1) : static_cast<double>(bits >> 1);
  }
  QString text() override {
    bool wide = take() == Wide;
    size_t size = count();
    size_t length = wide ? 2 * size : size;
    if (length > end_ - at_) return fail(), QString();
    const char* from = bytes_ + at_;
    at_ += length;
    if (!wide) return QString::fromLatin1(from, size);
    QString text(size, Qt::Uninitialized);
    std::memcpy(text.data(), from, length);
    return text;
  }
  // Hands each value to the callback with its key: from the class table for a record, from the
  // bytes for a map, empty for a list. A value that the callback declines is passed over by
  // value().
  void elements(void* into, Read read) override {
    Inside inside(*this);
    int tag = take();
    const Class* type = tag == Record ? takeClass() : nullptr;
    size_t size = type ? type->names.size() : count();
    for (size_t i = 0; i < size && !damaged_; ++i) {
      const QString key = type ? type->names[i] : tag == Map ? text() : QString();
      value([&] { return read(into, key, *this); });
    }
  }
  bool record(const RecordType& type, void* record) override {
    Inside inside(*this);
    if (peek() == Map) {
      Target target{type, record};
      elements(&target, [](void* into, const QString& key, FieldSource& value) {
        auto [type, record] = *static_cast<Target*>(into);
        return readInto(record, type, fieldOf(type, key), value);
      });
      return true;
    }
    if (peek() != Record) return false;
    take();
    Class* stored = takeClass();
    if (!stored) return false;
    // Names are matched to fields once for each class and kept for its next record. With 4 stored
    // names, 3 of them known, and a type of 5 fields, 3 < 5 notes that fields are lacking.
    if (stored->readAs != &type) {
      stored->readAs = &type;
      stored->fields.clear();
      for (const QString& name : stored->names) stored->fields.push_back(fieldOf(type, name));
      size_t known = stored->fields.size() - std::ranges::count(stored->fields, nullptr);
      lacksFields_ |= known < type.fields.size();
    }
    for (size_t i = 0; i < stored->names.size() && !damaged_; ++i) {
      // A record inside may have been of the same class, and read as another type.
      bool stands = stored->readAs == &type;
      value([&] {
        return readInto(record, type, stands ? stored->fields[i] : fieldOf(type, stored->names[i]),
                        *this);
      });
    }
    return true;
  }
  Ref<Object> object(const RecordType* type) override {
    size_t start = at_;
    Ref<Object> found = findOrMake(type);
    // Nothing could be made, but the bytes are sound: back to the start, so that the caller can
    // pass over the value.
    if (!found && !damaged_) at_ = start;
    return found;
  }

 private:
  struct Class {
    const RecordType* own = nullptr;  // by its alias
    std::vector<QString> names;
    const RecordType* readAs = nullptr;
    std::vector<const RecordType::Field*> fields;  // of that type; null for those it doesn't have
  };

  bool readClasses() {
    Header header;
    if (end_ < sizeof header) return false;
    std::memcpy(&header, bytes_, sizeof header);
    bool sound = std::memcmp(header.mark, Header().mark, sizeof header.mark) == 0 &&
                 header.classes >= sizeof header && header.classes < end_ &&
                 header.sum == header.classes + sumOf(bytes_ + sizeof header, end_ - sizeof header);
    if (!sound) return false;
    at_ = header.classes;
    classes_.resize(count());
    for (Class& stored : classes_) {
      stored.own = RecordType::find(text());
      stored.names.resize(count());
      for (QString& name : stored.names) name = text();
    }
    // From here on the values end where the table begins, so reading can't run into it.
    at_ = sizeof header;
    end_ = header.classes;
    return !damaged_;
  }

  /// While a value with others inside is read. Goes to where an object is stored, and comes back.
  class Inside {
   public:
    explicit Inside(ByteSource& source) : source_(source) {
      if (++source.depth_ > Deepest) source.fail();
      if (source.peek() != Again) return;
      source.take();
      size_t place = source.bitsOfSeven();
      // Values start behind the header, so this can't be 0, which stands for a value that lies
      // right here.
      back_ = source.at_;
      if (place < sizeof(Header) || place >= source.end_) {
        source.fail();
      } else {
        source.at_ = place;
      }
    }
    ~Inside() {
      --source_.depth_;
      if (back_ != 0 && !source_.damaged_) source_.at_ = back_;
    }
    bool isElsewhere() const { return back_ != 0; }

   private:
    ByteSource& source_;
    size_t back_ = 0;
  };

  Ref<Object> findOrMake(const RecordType* type) {
    Inside inside(*this);
    size_t start = at_;
    // The place of the record is the object's identity, so each reference to it gets the same
    // object. If its bytes lie right here they are passed over; after a reference, Inside goes
    // back by itself.
    if (auto known = objects_.find(start); known != objects_.end()) {
      if (!inside.isElsewhere()) skip();
      return known->second;
    }
    // Looks ahead for the stored class, which decides the type if it can be created; else the
    // declared one stays. Then back to the tag, which record() takes itself.
    if (peek() == Record) {
      take();
      const Class* stored = takeClass();
      if (stored && stored->own && stored->own->create) type = stored->own;
      if (!damaged_) at_ = start;
    }
    if (damaged_ || !type || !type->create) return nullptr;
    Ref<Object> made = type->create();
    objects_[start] = made;  // before its fields, which may lead back to it
    record(*type, type->recordOf(made.get()));
    return made;
  }

  struct Target {
    const RecordType& type;
    void* record;
  };

  // False makes value() pass over the bytes: for a field the type no longer has, for Nothing, and
  // for a value of the wrong kind, which is reported. The rest of the record is still read.
  static bool readInto(void* record, const RecordType& type, const RecordType::Field* field,
                       FieldSource& value) {
    if (!field || value.kind() == Kind::Nothing) return false;
    if (field->read(value, static_cast<char*>(record) + field->offset)) return true;
    record_detail::reportUnreadable(type.name + "." + field->name, value);
    return false;
  }
  static const RecordType::Field* fieldOf(const RecordType& type, const QString& name) {
    for (const RecordType::Field& field : type.fields) {
      if (field.name == name) return &field;
    }
    return nullptr;
  }

  // A reader may decline after taking part of the value. Going back and skipping it whole puts at_
  // on the next value either way.
  template <class F>
  void value(F read) {
    size_t start = at_;
    if (read() || damaged_) return;
    at_ = start;
    skip();
  }
  void skip() {
    // Counts the values still to pass instead of calling itself. A list of 3 makes left 1 + 3, and
    // 3 after the step; a map of 2 adds 4, for keys and values. References aren't followed.
    for (size_t left = 1; left > 0 && !damaged_; --left) {
      switch (int tag = take()) {
        case Whole:
        case Again:
          bitsOfSeven();
          break;
        case Real:
        case Date:
          fixed<std::int64_t>();
          break;
        case Narrow:
        case Wide:
          --at_;
          text();
          break;
        case List:
        case Map:
          left += count() * (tag == Map ? 2 : 1);
          break;
        case Record:
          if (const Class* stored = takeClass()) left += stored->names.size();
          break;
      }
    }
  }

  // Final for this source: with at_ at the end, peek() gives Nothing and take() fails again, so
  // the loops that test damaged_ run out.
  void fail() {
    damaged_ = true;
    at_ = end_;
  }
  int peek() const { return at_ < end_ ? static_cast<std::uint8_t>(bytes_[at_]) : int(Nothing); }
  int take() {
    if (at_ < end_) return static_cast<std::uint8_t>(bytes_[at_++]);
    fail();
    return Nothing;
  }
  std::uint64_t bitsOfSeven() {
    std::uint64_t number = 0;
    for (int shift = 0; shift < 64; shift += 7) {
      std::uint64_t part = take();
      number |= (part & 127) << shift;
      if (part < 128) return number;
    }
    fail();
    return 0;
  }
  /// Of things that take a byte each, at least.
  size_t count() {
    // More things than bytes left means damage. Checked here, before anyone reserves room for
    // them.
    std::uint64_t number = bitsOfSeven();
    if (number > end_ - at_) return fail(), 0;
    return number;
  }
  template <class T>
  T fixed() {
    T value{};
    if (end_ - at_ < sizeof value) return fail(), value;
    std::memcpy(&value, bytes_ + at_, sizeof value);
    at_ += sizeof value;
    return value;
  }
  // The pointer stays good while records inside are read, since classes_ doesn't grow after
  // readClasses().
  Class* takeClass() {
    size_t number = bitsOfSeven();
    if (number < classes_.size()) return &classes_[number];
    fail();
    return nullptr;
  }

  const char* bytes_;
  size_t at_ = 0;
  size_t end_;
  bool damaged_ = false;
  bool lacksFields_ = false;
  int depth_ = 0;
  std::vector<Class> classes_;
  std::unordered_map<size_t, Ref<Object>> objects_;
};

}  // namespace

QByteArray ObjectStore::encode(const RecordType::Member& member) {
  ByteSink sink;
  member.write(sink, member.address);
  return sink.finish();
}

Result<> ObjectStore::decode(const QByteArray& bytes, const RecordType::Member& member, void* into,
                             Fields fields) {
  ByteSource source(bytes);
  if (source.isDamaged()) return Error(Error::Kind::Data, "the stored object is damaged");
  // Nothing was stored: that is no error, and the target keeps what it had.
  if (source.kind() == Kind::Nothing) return {};
  bool done = member.read(source, into);
  // Asked again, since the reader can succeed although damage turned up on the way. The target may
  // be partly filled by then.
  if (source.isDamaged()) return Error(Error::Kind::Data, "the stored object is damaged");
  if (!done) return Error(Error::Kind::Data, "the file holds something else");
  if (fields == Fields::All && source.lacksFields()) {
    return Error(Error::Kind::Data, "the file lacks fields that the game has by now");
  }
  return {};
}
