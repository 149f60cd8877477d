#pragma once

#include <QStringList>

#include "async/Future.h"
#include "zel/display/MSprite.h"

class Clip;
class FTETextField;

/// The jellyfish explains something: a line for each tap on the stage. Afterwards it swims off and
/// leaves its parent.
class KurageExplain : public MSprite {
 public:
  /// All of it, with the screen's buttons switched off meanwhile.
  static Future<> simpleShow(const Ref<Container>& container, const QStringList& texts,
                             double delay = 0.6);

  /// Taps on buttons don't count, so its caller switches them off.
  Future<> start(const QStringList& texts);
  Signal<int> sigShowText;  // that line has appeared

 private:
  void showText();
  void onTap();
  void leave();

  QStringList texts_;
  int pos_ = 0;  // of the next line
  Ref<Clip> picture_;
  Ref<FTETextField> field_;
  Ref<Node> arrow_;
  Completer<> done_;
};
