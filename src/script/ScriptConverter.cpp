/*
 * Turns the text of a talk script into a list of commands, line by line. A label is noted as a
 * position in that list; other lines look up their keyword, have their arguments counted and
 * become a command. Both are gathered aside and handed to the script after the last line, so that
 * an error halfway leaves its old commands and labels in place. Only then are the labels that
 * commands name checked, since a label may stand below the command that jumps to it.
 */
#include "script/ScriptConverter.h"

#include <QStringTokenizer>

#include "model/AppVersion.h"
#include "script/Keywords.h"

namespace {

/// A text on its way to being a script.
class ScriptReading {
 public:
  explicit ScriptReading(Script& script) : script_(script) {}

  // Lines and tokens are views into `text`, so it must not change once the loop has begun, and no
  // token may be used after this call.
  Result<> read(QString text) {
    if (text.startsWith(QChar::ByteOrderMark)) text.remove(0, 1);
    text.replace("\r\n", "\n").replace('\r', '\n');
    for (QStringView line : qTokenize(text, u'\n')) {
      ++line_;
      if (auto done = readLine(line); !done) {
        script_.reportFault(line_, done.error().message);
        return done;
      }
    }
    fillScript();
    return {};
  }

 private:
  Result<> readLine(QStringView line) {
    // One tab at the end is dropped: "say\ta\t" has the single argument "a", while "say\ta\t\t"
    // has an empty second one.
    if (line.endsWith(u'\t')) line.chop(1);
    qsizetype tab = line.indexOf(u'\t');
    QStringView word = tab < 0 ? line : line.first(tab);
    if (word.isEmpty() || word == u" " || word.startsWith(u"//")) return {};
    if (word.startsWith(u"label:")) {
      // The label marks the command that comes next: after three commands it stands for 3. Of two
      // labels with one name the later counts.
      labels_[word.toString().section(':', 1, 1)] = static_cast<int>(commands_.size());
      return {};
    }
    arguments_.clear();
    if (tab >= 0) {
      for (QStringView token : qTokenize(line.sliced(tab + 1), u'\t'))
        arguments_.emplace_back(token);
    }
    return addCommand(word);
  }

  Result<> addCommand(QStringView word) {
    auto keyword = Keyword::all().constFind(word);
    if (keyword == Keyword::all().cend()) {
      QString unknown = "script command '" + word.left(200).toString() + "' is not defined";
      if (!AppVersion::isRelease()) return Error(Error::Kind::Data, unknown);
      script_.reportFault(line_, unknown);  // it may be meant for a later version of the game
      return {};
    }
    size_t given = arguments_.size();
    // The bound nearest to what was given: for a keyword that takes 1 to 3, five arguments give 3
    // here and none gives 1, which the message then names.
    size_t expected = std::clamp(given, keyword->leastArguments, keyword->mostArguments);
    if (given != expected) {
      return Error(Error::Kind::Data,
                   QStringLiteral("script command '%1' takes %2 arguments, not %3")
                       .arg(word)
                       .arg(expected)
                       .arg(given));
    }
    bool lacksNumber = false;
    commands_.emplace_back(keyword->create(arguments_, lacksNumber))->line = line_;
    if (lacksNumber)
      script_.reportFault(line_, "an argument of " + word.toString() + " is no number");
    return {};
  }

  void fillScript() {
    script_.commands = std::move(commands_);
    script_.label_positions = labels_;
    for (const Ref<Command>& command : script_.commands) {
      command->onConverted(script_);
      for (const QString& label : command->labels()) {
        if (!labels_.contains(label))
          script_.reportFault(command->line, "no label '" + label + "'");
      }
    }
  }

  Script& script_;
  std::vector<Ref<Command>> commands_;
  QHash<QString, int> labels_;
  std::vector<ScriptToken> arguments_;
  int line_ = 0;
};

}  // namespace

Result<Ref<Script>> ScriptConverter::convert(const QString& text, const Ref<Script>& blankScript) {
  Ref<Script> script = blankScript ? blankScript : make<Script>();
  script->faults.clear();
  if (auto done = ScriptReading(*script).read(text); !done) return done.error();
  return script;
}
