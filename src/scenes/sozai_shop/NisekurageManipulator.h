#pragma once

#include "model/shop/BottaItems.h"
#include "zel/core/InvisibleActor.h"

class Chara;
class Node;
class Text;
class TmButton;

/// One line of the lottery's host.
struct NisekurageTalk {
  QString action;
  double time;  // seconds for which it stays
  QString text;
};

/// Lets the fake jellyfish talk: a greeting, and then lines by chance that suit how far the player
/// has got today. A touch on the balloon buys six seconds of quiet. The scene adds it to its
/// actors.
class NisekurageManipulator : public InvisibleActor {
 public:
  /// The text stands in the balloon. Without a character there are only the lines.
  NisekurageManipulator(Ref<TmButton> fukidashi, Ref<Text> text, Ref<Chara> chara,
                        Ref<BottaItems> bottaItems);
  ~NisekurageManipulator() override;

  Ref<BottaItems> bottaItems;

  /// The next line comes after so many seconds.
  void start(double delay = 0);
  void stop();
  /// The one that he is doing doesn't begin again.
  void action(const QString& name);

  /// What he might say now, after the greeting.
  static std::vector<NisekurageTalk> candidates(const BottaItems& lineup);

 protected:
  void setUp() override;

 private:
  NisekurageTalk choiceTalk();
  void say();
  void after(double seconds, std::function<void()> step);

  Ref<TmButton> fukidashi_;
  Ref<Text> text_;
  Ref<Chara> chara_;
  QString action_ = "stop_front";
  bool hasGreeted_ = false;
};
