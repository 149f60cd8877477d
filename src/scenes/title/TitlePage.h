#pragma once

#include "platform/display/Container.h"

class FTETextField;
class QuorbiHeader;
class TitleSceneView;

/// The picture of the first screen: a gauge while the game starts, and then the title with its
/// buttons, the player's account and what is on just now. All of it makes way for a banner.
class TitlePage : public Container {
 public:
  TitlePage();
  ~TitlePage() override;

  void refreshLoadingView(int percent);
  int percent() const { return percent_; }
  /// The gauge has filled, and gives way to the title.
  void showTitle();
  bool isTitle() const;
  /// The player's card, for a moment.
  void showProfile();

  const Ref<TitleSceneView>& view() const { return view_; }

 protected:
  void setUp() override;

 private:
  void addGauge();
  void fitMeter();
  void addHeader();
  void adjustButtonY();
  void readjustButtonY();

  /// A part that makes way for a banner, and where it belongs without one.
  struct Held {
    Ref<Node> node;
    double y;
  };
  void hold(std::vector<Held>& parts, const Ref<Node>& node);

  Ref<TitleSceneView> view_;
  Ref<FTETextField> ftfPercent_;
  Ref<Container> fukidashiContainer_;  // the player's card
  Ref<QuorbiHeader> header_;
  std::vector<Held> upper_, lower_;
  int percent_ = 0;
};
