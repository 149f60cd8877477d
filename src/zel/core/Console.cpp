/*
 * Writes lines and nested listings, all through log(). dump() calls itself one tab deeper for each
 * value that isn't plain, while dumpArray() goes deeper only for lists within lists and writes
 * other elements as text.
 */
#include "zel/core/Console.h"

#include <QDebug>

namespace {

bool isPlain(const Value& value) {
  return value.isNumber() || value.isText() || value.isFlag();
}

}  // namespace

void Console::log(const QString& message) {
  qDebug().noquote() << message;
}

void Console::warning(const QString& message) {
  log("## WARNING ##: " + message);
}

void Console::border() {
  log(QString(29, '='));
}

void Console::dump(const Value& value, int depth, const QString& name, const QStringList& fields) {
  QString indent(depth, '\t');
  log(indent + (name.isEmpty() ? value.toString() : name) + "{");
  auto field = [&](const QString& key, const Value& content) {
    // An empty map under the key "a" isn't plain, so it prints as "a{" and "}" on two lines.
    if (isPlain(content)) {
      log(indent + "\t" + key + " : " + content.toString() + ";");
    } else {
      dump(content, depth + 1, key);
    }
  };
  // The chosen names apply to this level alone; a nested value is listed in full.
  for (const QString& key : fields) field(key, value[key]);
  if (fields.isEmpty() && value.isMap()) {
    for (const auto& [key, content] : value.toMap()) field(key, content);
  }
  if (fields.isEmpty() && value.isList()) {
    // Elements go by their index, so a list of two has the keys 0 and 1.
    for (int i = 0; i < int(value.toList().size()); ++i) field(QString::number(i), value[i]);
  }
  log(indent + "}");
}

void Console::dumpArray(const ValueList& list, const QString& indent) {
  log(indent + "[");
  for (const Value& element : list) {
    if (element.isList()) {
      dumpArray(element.toList(), indent + "\t");
    } else {
      log(indent + "\t" + element.toString());
    }
    log(indent + "\t,");
  }
  log(indent + "]");
}
