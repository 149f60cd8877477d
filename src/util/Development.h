#pragma once

#include <QDateTime>
#include <functional>

#include "platform/base/Object.h"

class ClassInfo;
class Container;
class LayoutDecoItemScene;
class TmButton;

/// All that the game asks of `scenes/development/`. The players' program holds nothing of that
/// folder, so this is the one way there:
///
///     if (Development* development = Development::current()) development->testScene(mode);
class Development {
 public:
  virtual ~Development() = default;

  /// Null in the players' program.
  static Development* current() { return current_; }

  /// The scene that takes the game's place when a link asks for this mode; null for none.
  virtual const ClassInfo* testScene(const QString& mode) const = 0;
  /// The scene that follows the boot in place of the game, for authors of scripts; null for none.
  virtual const ClassInfo* sceneAfterBoot() const = 0;
  /// Gives an editor of decorations the keys that tune the catalogue.
  virtual void equipEditor(LayoutDecoItemScene& editor) const = 0;

  /// The pages to which the Other menu leads in this program alone.
  enum class Tool : unsigned char { Debug, GuestRoom, GuestScript };
  virtual void open(Tool tool) = 0;

  /// For those in a hurry: under the busy screen the creature gets whatever care it needs.
  virtual void lookAfterPomul() const = 0;
  /// A button that hands out the materials for the item that has that name when it is tapped.
  virtual Ref<TmButton> addMaterialsButton(Container& panel,
                                           std::function<QString()> itemName) const = 0;
  // These move the clock and boot anew: to the end of a job or an outing and up to so many minutes
  // past it, or a little further and without a bonus.
  virtual void skipPast(const QDateTime& end, int mostMinutes) const = 0;
  virtual void skipMinutes(int minutes) const = 0;

 protected:
  static inline PerProgram<Development*> current_ = nullptr;
};
