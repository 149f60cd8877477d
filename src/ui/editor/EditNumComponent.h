#pragma once

#include "ui/editor/NumberEditor.h"

/// Lets the player set a number between two bounds. After "OK" it stays, until its owner removes
/// it.
class EditNumComponent : public NumberEditor {
 public:
  void initialize(int num, int min, int max, const QString& title, const QString& message);

 protected:
  void setUp() override;
  void onOk() override { sigComplete.dispatch(num()); }
};
