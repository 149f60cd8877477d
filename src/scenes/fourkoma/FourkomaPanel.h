#pragma once

#include "platform/art/View.h"

class Pixels;

/// One panel of the comic: a loading mark, then the picture, or a word that it couldn't be had.
class FourkomaPanel : public ViewOf<FourkomaPanel> {
 public:
  static constexpr auto File = "fourkoma/panel.svg";

  FourkomaPanel();
  ~FourkomaPanel() override;

  /// Whether it shows or not.
  void load(const QString& url);
  /// In its own size; null until it has come.
  const Ref<Pixels>& picture() const { return picture_; }
  Signal<> sigComplete;

 private:
  void show(const Ref<Pixels>& picture);

  Part<Node> loading{this, "FourkomaLoading"}, failure{this, "failure"};
  Ref<Pixels> picture_;
};
