#pragma once

#include "helper/ad/banner/MiniBannerCreator.h"
#include "zel/core/ActorSprite.h"

class Text;

/// The strip of the game's own banner: an app's icon, its name and a message or two, in one of nine
/// sets of colours. After every 45 seconds on the stage it draws another app.
class OwnAdSprite : public ActorSprite {
 public:
  explicit OwnAdSprite(OwnBannerInfo first) : bannerInfo_(std::move(first)) {}

  const OwnBannerInfo& bannerInfo() const { return bannerInfo_; }
  /// Where it belongs on the stage.
  const QRectF& area() const { return area_; }

  /// How the messages are set in so much room. All is in dp.
  struct MessageFit {
    double letterWidth;
    int lines;
  };
  static MessageFit fitMessages(int width, int longestMessage, int heightDp);

 protected:
  void setUp() override;

 private:
  void updateWaitRefresh();
  void refresh();
  Ref<Node> addIcon();
  Ref<Text> addTitle(unsigned color);
  Ref<Text> addMessage(unsigned color);
  Ref<Text> addText(const Ref<Text>& text, double lift);
  void insertSpace();
  void advance(double widthDp);
  void fixLayout(const Ref<Node>& icon, Text& title, Text& message);
  /// The value for strips of at least 90, 50 and 32 dp, and 0 for lower ones.
  int byHeight(int at90, int at50, int at32) const;

  OwnBannerInfo bannerInfo_;
  QRectF area_;
  int heightDp_ = 0;
  int nextX_ = 0, restWidth_ = 0;  // in dp, while it is laid out
};
