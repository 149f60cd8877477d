#pragma once

#include "async/Future.h"
#include "zel/core/Scene.h"

class ChangeValues;

/// Writing a message that the player's room shows to visitors. It closes when the server has taken
/// the text; one that is refused stays in its box.
class AbstractEditDengonScene : public Scene {
 public:
  static constexpr int LIMIT = 120;

 protected:
  /// `alsoLabel` stands beside the check box that writes the other message too.
  void showEditor(const QString& title, const QString& alsoLabel, const QString& stored);
  virtual Future<Ref<ChangeValues>> save(const QString& text, bool both) = 0;

 private:
  void onEdit(const QString& text, bool both);
};

/// The message for everyone.
class EditDengonScene : public AbstractEditDengonScene {
 protected:
  void initialize() override;
  Future<Ref<ChangeValues>> save(const QString& text, bool both) override;
};

/// The message for friends.
class EditFriendDengonScene : public AbstractEditDengonScene {
 protected:
  void initialize() override;
  Future<Ref<ChangeValues>> save(const QString& text, bool both) override;
};
