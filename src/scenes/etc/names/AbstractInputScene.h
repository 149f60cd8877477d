#pragma once

#include "async/Future.h"
#include "zel/core/Scene.h"

class StageTextField;
class TmButton;

/// A page on which the player types his own name or his creature's. Only a name that keeps the
/// rules gets any further.
class AbstractInputScene : public Scene {
 public:
  static constexpr int limit = 8;

  ~AbstractInputScene() override;

  /// What to tell him; empty when the name will do.
  static QString faultOf(const QString& name);

 protected:
  enum class Whose : std::uint8_t { Pomul, User };

  explicit AbstractInputScene(Whose whose) : whose(whose) {}

  /// Over the view, with the present name in it. The button decides.
  Ref<StageTextField> addNameBox(TmButton& btnSearch);
  virtual void updateName(const QString& name) = 0;

  bool isPomul() const { return whose == Whose::Pomul; }
  /// What messages call the name.
  static QString subject(Whose whose);
  static QString& nameInRecord(Whose whose);
  static Future<QString> send(Whose whose, const QString& name);

  const Whose whose;

 private:
  void onSelect(const QString& name);
};
