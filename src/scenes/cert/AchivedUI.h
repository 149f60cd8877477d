#pragma once

#include "model/reward/CertInfo.h"
#include "platform/display/Container.h"

class TmButton;
class UIList;
class UIPages;

/// The certificates that the player has: first their categories, then those of one. A tap on one
/// shows it once more.
class AchivedUI : public Object {
 public:
  AchivedUI(Ref<Container> container, Ref<TmButton> btnReturn);
  ~AchivedUI() override;

 protected:
  void setUp() override;

 private:
  void showCategory();
  void slideTo(int page);
  void showCert();

  Ref<Container> container_;
  Ref<TmButton> btnReturn_;
  Ref<UIPages> pages_;
  Ref<UIList> categories_, list_;
  bool isSliding_ = false;
};
