/*
 * Checks how records, structs that list their fields with a macro, travel as JSON and as
 * ObjectStore bytes. JSON comes in two ways, from a parsed QJsonValue with Json::read and straight
 * from bytes with Json::parse, and the tests hold both to the same result. Most comparisons write
 * the record back and compare text. Player has a field of nearly every supported type, and Sample
 * fills them. The ObjectStore tests add what JSON can't carry: shared objects, cycles and the
 * actual class of an object.
 */
#include <gtest/gtest.h>

#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>

#include "platform/base/Record.h"
#include "platform/files/ObjectStore.h"

namespace {

// The brackets let a bare value such as 7 be parsed as a document of its own, and [0] takes it out
// again. Each single quote becomes a double one, so that the samples need no escapes.
QJsonValue json(const char* text) {
  return QJsonDocument::fromJson("[" + QByteArray(text).replace('\'', '"') + "]").array()[0];
}
// Wraps the value in a list for the same reason, so expected texts have one more pair of brackets:
// 12 becomes `[12]`. QJsonObject sorts its keys, which makes the texts comparable.
QByteArray text(const QJsonValue& value) {
  return QJsonDocument(QJsonArray{value}).toJson(QJsonDocument::Compact).replace('"', '\'');
}

/// The same as `json`, as the bytes of a reply.
QByteArray bytes(const char* text) {
  return QByteArray(text).replace('\'', '"');
}

/// On the wire a list of three numbers.
struct Change {
  int prev = 0, current = 0, add = 0;
  FIELDS(prev, current, add)

  bool readJson(const QJsonValue& json) {
    // Refusing leaves a plain field at its default, but drops the entry from a map:
    // `{'a':3,'b':[1,2,3]}` keeps only b. A list that is too short is accepted, with 0 for what it
    // lacks.
    if (!json.isArray()) return false;
    prev = json[0].toInt();
    current = json[1].toInt();
    add = json[2].toInt();
    return true;
  }
  QJsonValue toJson() const { return QJsonArray{prev, current, add}; }
};

class Entry : public Object {
 public:
  int id = 0;
  QString name;
  // May point back to its own entry, a cycle that the ObjectStore test makes use of.
  Ref<Entry> partner;
  FIELDS(id, name, partner)
};

class Clothes : public Entry {
 public:
  int warmth = 5;
  MORE_FIELDS(Entry, warmth)
};

// Several defaults differ from zero, so that a test can tell a field left alone from one that was
// read as zero: for level, 'x' leaves 1 and null gives 0.
struct Player {
  int level = 1;
  unsigned color = 0;
  double ratio = 0.5;
  bool vip = false;
  QString name = "unnamed";
  QDateTime created;
  std::vector<int> days;
  std::map<QString, Change> changes;
  std::unordered_map<int, Ref<Entry>> entries;
  Change change;
  Ref<Entry> favourite;
  std::vector<Ref<Entry>> owned;
  Value loose;
  // Called `default` in JSON, without the underscore, since the plain word is reserved in C++.
  QString default_;
  FIELDS(level, color, ratio, vip, name, created, days, changes, entries, change, favourite, owned,
         loose, default_)
};

/// The player of a later version of the game: other fields, and other types.
struct LaterPlayer {
  QString level;
  Ref<Clothes> favourite;
  // Neither 0 nor 1, so that a stored `true` read as 1 can be told from the default.
  int vip = 3;
  int fresh = 4;
  std::vector<Ref<Clothes>> owned;
  FIELDS(level, favourite, vip, fresh, owned)
};

// Holds some deliberate oddities: the largest 32-bit unsigned number, a field that Player doesn't
// list, a null among the owned, and a numeric map key, which JSON can only write as text.
const char* const Sample =
    "{'level':7,'color':4294967295,'ratio':0.25,'vip':true,'name':'ぽむる','unknown':[1],"
    "'created':'2020-02-03T04:05:06.789Z','days':[1,-2,300],'changes':{'exp':[1,4,3]},"
    "'entries':{'20001':{'id':20001,'name':'café'}},'change':[5,6,1],'favourite':{'id':3},"
    "'owned':[{'id':1},null],'loose':{'a':[1,'x',null,false,1.5]},'default':'d'}";

TEST(Record, ReadsWhatItsListNames) {
  auto player = Json::read<Player>(json(Sample));
  EXPECT_EQ(player.level, 7);
  EXPECT_EQ(player.color, 4294967295u);
  EXPECT_EQ(player.created.toMSecsSinceEpoch(), 1580702706789);
  EXPECT_EQ(player.changes["exp"].add, 3);
  EXPECT_EQ(player.entries[20001]->name, QString::fromUtf8("café"));
  EXPECT_EQ(player.favourite->id, 3);
  EXPECT_EQ(player.owned.size(), 1u) << "without the null";
  EXPECT_EQ(player.loose["a"][1].toText(), "x");
  EXPECT_EQ(player.default_, "d");

  // Reading into an existing record changes only the fields that the JSON names. A null does count
  // as named and clears the name, while level keeps its 7.
  Json::read(json("{'ratio':2,'name':null}"), player);
  EXPECT_EQ(player.ratio, 2);
  EXPECT_TRUE(player.name.isNull());
  EXPECT_EQ(player.level, 7);
  EXPECT_EQ(text(Json::write(player)),
            "[{'change':[5,6,1],'changes':{'exp':[1,4,3]},'color':4294967295,"
            "'created':'2020-02-03T04:05:06.789Z','days':[1,-2,300],'default':'d',"
            "'entries':{'20001':{'id':20001,'name':'café','partner':null}},"
            "'favourite':{'id':3,'name':null,'partner':null},'level':7,"
            "'loose':{'a':[1,'x',null,false,1.5]},'name':null,"
            "'owned':[{'id':1,'name':null,'partner':null}],'ratio':2,'vip':true}]");
}

// Its fields are told apart by position, not by name. The optional keeps an absent count apart
// from a count of 0.
struct Pair {
  int id = 0;
  std::optional<int> count;
  LIST_FIELDS(id, count)
};
// The base's fields come first, so name is the third item of the list.
struct Triple : Pair {
  QString name = "none";
  MORE_FIELDS(Pair, name)
};

TEST(Record, TravelsAsAListAndTellsWhatIsAbsent) {
  // In turn: an item too many is ignored, a null count stays absent, a short list leaves defaults,
  // a map is no list and is dropped, and 'x' leaves id at 0 while the 5 after it is still read.
  // Five items thus give four triples.
  const char* sent = "[[1,0,'a','more'],[2,null],[3],{'id':4},['x',5]]";
  const QByteArray read = "[[[1,0,'a'],[2,null,'none'],[3,null,'none'],[0,5,'none']]]";
  auto triples = Json::read<std::vector<Triple>>(json(sent));
  EXPECT_EQ(text(Json::write(triples)), read);
  EXPECT_EQ(text(Json::write(*Json::parse<std::vector<Triple>>(bytes(sent)))), read);
  auto kept = ObjectStore::fromBytes<std::vector<Triple>>(ObjectStore::toBytes(triples));
  EXPECT_EQ(text(Json::write(*kept)), read);
}

TEST(Record, ReadsTextAtOnce) {
  auto parsed = [](const char* text) { return Json::parse<Player>(bytes(text)); };
  EXPECT_EQ(Json::write(*parsed(Sample)), Json::write(Json::read<Player>(json(Sample))));
  // The raw string passes the backslashes on to the parser. An escape in a key must still match
  // `name`, the two surrogates make one character, and the brackets inside the unknown field's
  // text must not end it early.
  auto player = parsed(R"( { 'na\u006de' : 'a\t\u3042\ud83d\ude00\'' , 'x':[{'y':']}\''}], )"
                       R"('ratio':-1.5e2,'days':[ ],'loose':{ } } )");
  ASSERT_TRUE(player);
  EXPECT_EQ(player->name, QString::fromUtf8("a\tあ😀\""));
  EXPECT_EQ(player->ratio, -150);
  EXPECT_TRUE(player->loose.isMap());

  const QByteArray whole = bytes(Sample);
  // Each shorter piece lacks at least the closing brace, so none may pass for a whole player.
  for (int i = 0; i < whole.size(); ++i) EXPECT_FALSE(Json::parse<Player>(whole.left(i))) << i;
  for (const char* broken : {"{'level':}", "{'level':-inf}", "{'level' 1}", "{'level':1,}", "{}}",
                             "{'x':nil}", "{'name':'\\u12'}", "[1]", "{'days':[1 2]}", "<html>"}) {
    EXPECT_FALSE(parsed(broken)) << broken;
  }
  // A parser that calls itself for each bracket without a limit would run out of stack here. The
  // brackets are never closed, so refusal is the right answer in any case.
  QByteArray deep = "{\"loose\":" + QByteArray(100'000, '[');
  EXPECT_FALSE(Json::parse<Player>(deep));
  EXPECT_FALSE(Json::parse<std::vector<Value>>(QByteArray(100'000, '[')));
}

// Each case puts one value into one field and gives the text of that field afterwards. Numbers out
// of range are clamped, a time without a zone counts as UTC, and 13:05:06+09:00 becomes 04:05:06.
// Unsuitable items of a list are left out: `[1,'2',{},4]` gives `[1,2,4]`.
TEST(Record, TakesWrongTypesFromOutside) {
  struct Case {
    const char* field;
    const char* from;
    const char* result;
  } cases[] = {
      {"level", "'12'", "12"},
      {"level", "12.9", "12"},
      {"level", "true", "1"},
      {"level", "null", "0"},
      {"level", "'x'", "1"},
      {"level", "[3]", "1"},
      {"level", "1e300", "2147483647"},
      {"color", "-5", "0"},
      {"vip", "2", "true"},
      {"vip", "'true'", "true"},
      {"vip", "'yes'", "false"},
      {"name", "20001", "'20001'"},
      {"name", "5629499534213120", "'5629499534213120'"},
      {"name", "false", "'false'"},
      {"name", "{}", "'unnamed'"},
      {"created", "1580702706789", "'2020-02-03T04:05:06.789Z'"},
      {"created", "'2020-02-03T04:05:06'", "'2020-02-03T04:05:06.000Z'"},
      {"created", "'2020-02-03T13:05:06+09:00'", "'2020-02-03T04:05:06.000Z'"},
      {"created", "'soon'", "null"},
      {"created", "1e300", "null"},
      {"days", "[1,'2',{},4]", "[1,2,4]"},
      {"days", "{'a':1}", "[]"},
      {"days", "null", "[]"},
      {"changes", "{'a':3,'b':[1,2,3]}", "{'b':[1,2,3]}"},
      {"changes", "[]", "{}"},
      {"entries", "{'x':{'id':1},'2':7}", "{}"},
      {"change", "7", "[0,0,0]"},
      {"favourite", "[1]", "null"},
      {"owned", "[5,{'id':2}]", "[{'id':2,'name':null,'partner':null}]"},
  };
  for (const Case& each : cases) {
    QByteArray field(each.field);
    // The ratio comes after the odd value, so its 9 proves that reading went on past it.
    auto player = Json::read<Player>(json("{'" + field + "':" + each.from + ",'ratio':9}"));
    EXPECT_EQ(text(Json::write(player)[field]), "[" + QByteArray(each.result) + "]")
        << each.field << " from " << each.from;
    EXPECT_EQ(player.ratio, 9);
    auto parsed = Json::parse<Player>(bytes("{'" + field + "':" + each.from + ",'ratio':9}"));
    ASSERT_TRUE(parsed) << each.from;
    EXPECT_EQ(Json::write(*parsed), Json::write(player)) << each.field << " from " << each.from;
  }
  Player untouched;
  // Only a wrong type at the top makes the whole read fail, and then the record keeps its values.
  EXPECT_FALSE(Json::read(json("[1]"), untouched));
  EXPECT_EQ(untouched.level, 1);
}

TEST(ObjectStore, GivesBackWhatWasStored) {
  // An object in a loose Value needs an alias to be stored; Entry has none, so the last line of
  // this test throws.
  ObjectStore::registerAlias<Clothes>("test.Clothes");
  auto player = Json::read<Player>(json(Sample));
  auto hat = make<Clothes>();
  hat->name = "帽子";
  hat->warmth = -3'000'000;
  // The hat is its own partner and also sits in favourite, owned and loose. All of these must come
  // back as one object, not as copies.
  hat->partner = hat;
  player.favourite = hat;
  player.owned = {hat};
  player.loose = ValueMap{{"hat", hat}, {"n", -0.5}};

  auto read = ObjectStore::fromBytes<Player>(ObjectStore::toBytes(player));
  ASSERT_TRUE(read) << qPrintable(read.error().message);
  // The field is declared as Ref<Entry>, so this succeeds only if the actual class was stored too.
  auto same = read->favourite.as<Clothes>();
  ASSERT_TRUE(same);
  EXPECT_EQ(same->name, hat->name);
  EXPECT_EQ(same->warmth, hat->warmth);
  EXPECT_EQ(same->partner, same);
  EXPECT_EQ(read->owned.at(0), same);
  EXPECT_EQ(read->loose["hat"].toObject<Object>(), same);
  EXPECT_EQ(read->loose["n"].toNumber(), -0.5);
  // JSON nests a partner inside its entry and so can't express a cycle; it is cut on both sides
  // before they are compared.
  hat->partner = same->partner = nullptr;
  player.loose = read->loose = Value();
  EXPECT_EQ(Json::write(*read), Json::write(player));

  // Fields are matched by name and converted: level 7 becomes "7", vip true becomes 1, and fresh,
  // which was never stored, keeps its 4.
  auto later = ObjectStore::fromBytes<LaterPlayer>(ObjectStore::toBytes(player));
  ASSERT_TRUE(later);
  EXPECT_EQ(later->level, "7");
  EXPECT_EQ(later->vip, 1);
  EXPECT_EQ(later->fresh, 4);
  EXPECT_EQ(later->owned.at(0), later->favourite);
  auto loose = ObjectStore::fromBytes(ObjectStore::toBytes(player));
  // Read without a type, the change is a map with field names, although its JSON form is a list.
  EXPECT_EQ((*loose)["change"]["current"].toInt(), 6);
  EXPECT_EQ((*loose)["favourite"].toObject<Clothes>()->name, hat->name);
  EXPECT_THROW(ObjectStore::toBytes(Value(make<Entry>())), WrongType);
}

TEST(ObjectStore, ReadsNoDamagedFile) {
  File file = Files::temporary("stored");
  // A file not yet written is no error: the read succeeds and holds an empty result.
  EXPECT_TRUE(ObjectStore::readObject(file));
  EXPECT_FALSE(*ObjectStore::readObject(file));
  auto player = Json::read<Player>(json(Sample));
  ASSERT_TRUE(ObjectStore::writeObject(file, player));
  EXPECT_EQ(ObjectStore::readObject<Player>(file)->level, 7);
  QByteArray bytes = *file.read();
  for (int i = 0; i < bytes.size(); ++i) {
    EXPECT_FALSE(ObjectStore::fromBytes<Player>(bytes.left(i))) << i;
    QByteArray bent = bytes;
    // XOR with a number other than zero always alters the byte, so each round tests real damage,
    // in one place at a time.
    bent[i] = bent[i] ^ 0x41;
    EXPECT_FALSE(ObjectStore::fromBytes<Player>(bent)) << i;
  }
  // These bytes are intact, but hold a record where a list is asked for.
  EXPECT_FALSE(ObjectStore::fromBytes<std::vector<int>>(bytes));
}

}  // namespace
