#pragma once

#include "platform/display/Container.h"
#include "platform/text/Text.h"

/// A number in a view that changes while the game is played. Its owner may hand over a new one now
/// and show it later, when the effect that explains it plays.
///
///     <g id="ctfLevel" class="CachedTextField"><text …>1</text></g>
class CachedTextField : public Container {
 public:
  /// Off: a new text waits for `refresh`.
  bool immediatelyReflect = true;

  void setValue(int value) { setValue(QString::number(value)); }
  virtual void setValue(const QString& text);
  const QString& textValue() const { return textValue_; }
  void refresh() { field()->setText(textValue_); }

  void setColor(unsigned color) { field()->setColor(color); }
  void setSize(double size) { field()->setSize(size); }
  double getSize() const { return field()->style().size; }

 protected:
  /// Throws when none was drawn.
  Ref<Text> field() const;

 private:
  QString textValue_;
};
