#pragma once

#include "model/museum/MuseumResult.h"
#include "task/FutureTask.h"

class CertInfo;
class Container;

/// Shows what the museum has given, over the darkened screen: the miles of thanks, each bonus that
/// was reached in a window of its own, and then the certificates that wait.
class ShowMuseumResultTask : public FutureTask {
 public:
  struct BonusAndInfo {
    Ref<ItemInfoMaterial> material;
    Ref<MuseumBonus> bonus;
  };

  ShowMuseumResultTask(Ref<MuseumResult> result, Ref<Container> container);
  ~ShowMuseumResultTask() override;

  /// Material by material, each one's in the order of its steps.
  static std::vector<BonusAndInfo> bonusesOf(const MuseumResult& result);
  /// The miles that came, without those that are bonuses.
  static int thanksMiles(const MuseumResult& result);

  Future<> onErrorByExecutor(const Error& error) override;

 private:
  void run(const Value& input) override;
  Future<> showThanks();
  Future<> showBonuses();
  Future<> showBonus(const BonusAndInfo& entry);
  void writeCaption(const BonusAndInfo& entry);
  /// A window that leaves on a tap anywhere, which no button may take from it.
  Future<> awaitTap(const Future<>& window);
  void removeLayers();

  Ref<MuseumResult> result_;
  Ref<Container> container_, mainLayer_, topLayer_, caption_;
  Ref<Node> dark_;
};
