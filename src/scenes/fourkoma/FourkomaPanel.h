#pragma once

#include "platform/art/View.h"

class Pixels;

/// One panel of the comic: a loading mark, then the picture, or a word that it couldn't be had. It
/// begins to load when it is made, whether it shows or not.
class FourkomaPanel : public ViewOf<FourkomaPanel> {
 public:
  static constexpr auto File = "fourkoma/panel.svg";

  explicit FourkomaPanel(QString url);
  ~FourkomaPanel() override;

  /// In its own size; null until it has come.
  const Ref<Pixels>& picture() const { return picture_; }
  Signal<> sigComplete;

 protected:
  void setUp() override;

 private:
  void show(const Ref<Pixels>& picture);

  Part<Node> loading{this, "FourkomaLoading"}, failure{this, "failure"};
  QString url_;
  Ref<Pixels> picture_;
};
