/*
 * Lays out the strip from left to right and rebuilds it for each new app. refresh clears the old
 * parts, measures the strip and adds background, icon, title and message in turn. Each part moves
 * nextX_ on and takes its width from restWidth_, so their order can't be changed freely. Both are
 * in dp, while nodes are placed in stage points; fixLayout finally spreads what is left over.
 */
#include "helper/ad/banner/OwnAdSprite.h"

#include "helper/ad/AdScreenUtil.h"
#include "platform/display/Bitmap.h"
#include "platform/text/Text.h"
#include "util/LocalLogUtil.h"
#include "zel/screen/IPhoneXUtil.h"
#include "zel/util/RandomUtil.h"
#include "zel/util/ScreenUtil.h"
#include "zel/util/ShapeFactory.h"

namespace {

constexpr double RefreshSeconds = 45;

struct OwnAdColor {
  unsigned bg, title, message;
};
constexpr OwnAdColor OwnAdColors[] = {
    {0x534128, 0xFFFFFF, 0xFEEBCF}, {0x1E4147, 0xFAE3B4, 0xAAC789}, {0xEFE7BE, 0xAB1A25, 0xD97925},
    {0x43464D, 0xD3DCF2, 0x9EACCF}, {0xFF6666, 0x98FCCF, 0xFFE1E1}, {0x00CC99, 0xFFFF66, 0xFFFFCC},
    {0x731963, 0xFFFDFD, 0xF0E100}, {0xF6F6F6, 0x3E94A0, 0x7E9397}, {0x2EB7FF, 0xFFFFFF, 0xFFFBE6}};

double points(double dp) {
  return ScreenUtil::dpToStagePoint(dp);
}

}  // namespace

void OwnAdSprite::setUp() {
  ActorSprite::setUp();
  setName("ownBanner");
  refresh();
}

void OwnAdSprite::updateWaitRefresh() {
  if (updateTime() < RefreshSeconds) return;
  // When nothing can be drawn, the present app stays and only its colours and messages are chosen
  // anew.
  bannerInfo_ = MiniBannerCreator::choiceBanner().value_or(bannerInfo_);
  refresh();
}

void OwnAdSprite::refresh() {
  for (const Ref<Node>& part : children()) part->dispose();
  removeAllChildren();
  setUpdateFunc(&OwnAdSprite::updateWaitRefresh);

  heightDp_ = AdScreenUtil::stripHeightDp();
  area_ = AdScreenUtil::topStrip(heightDp_);
  restWidth_ = static_cast<int>(ScreenUtil::stagePointToDp(area_.width()));
  nextX_ = 0;
  if (IPhoneXUtil::isIPhoneXSeries()) {
    // The width outside the safe area, both sides together. With 812 in all and 724 safe it is 88:
    // the rest loses 88, and the layout starts at 44, half of it.
    double out = IPhoneXUtil::getLogicalResolution().width() - IPhoneXUtil::getSafeArea().width();
    restWidth_ -= static_cast<int>(out);
    nextX_ = static_cast<int>(out / 2);
  }

  const OwnAdColor& colors = RandomUtil::oneOf(OwnAdColors);
  addChild(ShapeFactory::createRect(colors.bg, area_.width(), area_.height()));
  // Icon and title are made in statements of their own, since the message must be measured against
  // the room they leave.
  Ref<Node> icon = addIcon();
  Ref<Text> title = addTitle(colors.title);
  fixLayout(icon, *title, *addMessage(colors.message));
}

Ref<Node> OwnAdSprite::addIcon() {
  if (bannerInfo_.icon.isEmpty()) return nullptr;
  // Below 50 dp the icon fills the full height. In a strip of 50 dp it is 40 high and sits 5 from
  // the top.
  int size = heightDp_ >= 50 ? byHeight(72, 40, 0) : heightDp_;
  nextX_ += byHeight(5, 3, 0);
  auto slot = addChild(make<Container>());
  slot->setName("ownBannerIcon");
  slot->setPosition(points(nextX_), points((heightDp_ - size) / 2.));
  restWidth_ -= nextX_;
  advance(size + byHeight(6, 4, 3));
  // The picture comes later, so the empty slot already holds its place. The callback hangs on the
  // slot: if a refresh has disposed of that meanwhile, the old picture isn't added.
  MiniBannerCreator::getBannerImage(bannerInfo_.icon)
      .then(slot.get(), [slot = slot.get(), size](const Ref<Bitmap>& picture) {
        picture->setWidth(points(size));
        picture->setHeight(points(size));
        slot->addChild(picture);
      });
  return slot;
}

Ref<Text> OwnAdSprite::addTitle(unsigned color) {
  insertSpace();
  // The name aims at 40% of the room left, with letters of 15 dp at least and otherwise half the
  // strip's height at most. With 300 dp left and a strip of 50, 6 letters get 20 dp each, while 12
  // would get 10 and are raised to 15.
  double letter = restWidth_ * 0.4 / bannerInfo_.name.size();
  letter = letter < 15 ? 15 : std::min(letter, heightDp_ * 0.5);
  return addText(
      make<Text>(bannerInfo_.name, TextStyle{.size = std::ceil(points(letter)), .color = color}),
      3);
}

OwnAdSprite::MessageFit OwnAdSprite::fitMessages(int width, int longestMessage, int heightDp) {
  // One letter is added to the longest message as a margin. For 200 dp and 19 letters it gives 200
  // / 20 = 10 dp, and two lines need 2 * 10 + 2 + 10 = 32 dp of height. At the minimum of 8 there
  // is just one line.
  double letter = std::clamp(width / (longestMessage + 1.), 8., 15.);
  bool hasRoomForTwo = letter > 8 && static_cast<int>(2 * letter + 2 + 10) <= heightDp;
  return {letter, hasRoomForTwo ? 2 : 1};
}

Ref<Text> OwnAdSprite::addMessage(unsigned color) {
  insertSpace();
  QStringList rest = bannerInfo_.getMessages(), shown;
  qsizetype longest = 0;
  // Measured over all messages and not just those drawn, so the letter size doesn't depend on the
  // draw.
  for (const QString& message : rest) longest = std::max(longest, message.size());
  int available = restWidth_ - 5;
  MessageFit fit = fitMessages(available, static_cast<int>(longest), heightDp_);
  while (shown.size() < fit.lines && !rest.isEmpty()) {
    // takeAt removes the message, so the same entry isn't drawn for both lines.
    shown << rest.takeAt(RandomUtil::generateInt(0, static_cast<int>(rest.size()) - 1));
  }
  return addText(make<Text>(shown.join('\n'), TextStyle{.size = std::ceil(points(fit.letterWidth)),
                                                        .color = color,
                                                        .leading = 2,
                                                        .multiline = true}),
                 2);
}

Ref<Text> OwnAdSprite::addText(const Ref<Text>& text, double lift) {
  // Centred in the height and then raised by lift, which is in stage points, unlike nextX_.
  text->setPosition(points(nextX_), (area_.height() - text->textHeight()) / 2 - lift);
  advance(ScreenUtil::stagePointToDp(text->textWidth()) + 3);
  return addChild(text);
}

void OwnAdSprite::insertSpace() {
  advance(byHeight(5, 3, 2));
}

void OwnAdSprite::advance(double widthDp) {
  // Both results lose their fraction: an advance of 5.7 takes 10 to 15, and a rest of 100 to 94.
  nextX_ = static_cast<int>(nextX_ + widthDp);
  restWidth_ = static_cast<int>(restWidth_ - widthDp);
}

/// What is left over goes in equal parts before, between and after the two texts.
void OwnAdSprite::fixLayout(const Ref<Node>& icon, Text& title, Text& message) {
  // The texts may have overrun the strip and left a negative rest; they then stay where they are.
  // A spare of 60 moves the title by 20 and the message by 40, which leaves 20 at the end.
  double spare = std::max(points(restWidth_), 0.);
  title.setX(title.x() + spare / 3);
  message.setX(message.x() + 2 * spare / 3);
  if (!icon) return;
  double iconX = icon->x(), safeX = IPhoneXUtil::getSafeArea().x();
  if (IPhoneXUtil::isIPhoneXSeries()) {
    iconX = points(safeX);
  } else if (int offset = byHeight(9, 6, 0); spare > 0 && spare >= offset) {
    iconX = points(offset);
  }
  LocalLogUtil::log("safeArea.x=" + QString::number(safeX));
  LocalLogUtil::log("icon.x=" + QString::number(icon->x()));
  LocalLogUtil::log("iconX=" + QString::number(iconX));
  icon->setX(iconX);
}

int OwnAdSprite::byHeight(int at90, int at50, int at32) const {
  return heightDp_ >= 90 ? at90 : heightDp_ >= 50 ? at50 : heightDp_ >= 32 ? at32 : 0;
}
