#pragma once

#include <QHash>
#include <span>

#include "script/Command.h"
#include "script/ScriptToken.h"

/// What a script's line may begin with, and how its command is made.
struct Keyword {
  size_t leastArguments, mostArguments;
  /// Tells whether something else stood where a number belongs; that counts as 0.
  Ref<Command> (*create)(std::span<const ScriptToken> arguments, bool& lacksNumber);

  static const QHash<QStringView, Keyword>& all();
};
