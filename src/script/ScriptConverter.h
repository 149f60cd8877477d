#pragma once

#include "script/Script.h"

/// Reads the text of a talk script: a keyword a line, with its arguments behind tabs. The language
/// is told in `README.md` of this folder.
class ScriptConverter {
 public:
  ScriptConverter() = delete;

  /// A line with too few or too many arguments is an error, and the given script stays as it was.
  /// So is an unknown keyword, but in a release, which passes over it. Every mistake goes to the
  /// log with the script's path and its line.
  static Result<Ref<Script>> convert(const QString& text, const Ref<Script>& blankScript = nullptr);
};
