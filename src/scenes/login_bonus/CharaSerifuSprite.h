#pragma once

#include "async/Future.h"
#include "model/Item.h"
#include "zel/display/MSprite.h"

class Text;

/// The host of a login card. He rises over the darkened card, and speaks tap by tap beside a large
/// picture of the present.
class CharaSerifuSprite : public MSprite {
 public:
  /// The picture stays its owner's.
  explicit CharaSerifuSprite(Ref<Node> chara) : chara_(std::move(chara)) {}

  /// Once he stands. Completes with the tap on the last line, or without lines on the present; he
  /// then waits with an empty balloon. The item may be null.
  Future<> showSerifu(std::vector<QString> texts, const Ref<Item>& item, bool isToday);
  /// He sinks, and the sprite removes itself.
  Future<> hide();

 protected:
  void setUp() override;

 private:
  void showLine();
  void onTap();
  void showItem(const Ref<Item>& item, bool isToday);

  Ref<Node> chara_;
  Future<> risen_;
  Ref<Container> balloon_, present_;
  std::vector<QString> texts_;
  size_t pos_ = 0;
  Completer<> spoken_;
};
