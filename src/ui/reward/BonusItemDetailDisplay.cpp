/*
 * Shows a reward in the layout that suits its kind and cleans up after itself. setUp() builds the
 * dark pane, the labels and the close button, then showBonus() chooses between recipes, a single
 * item, an item with recipes and a plain list. Pictures and CDs arrive later through futures and
 * move the shared labels when they do. Closing runs removal, dispose() and sigClose in that order,
 * and show() turns that signal into a future.
 */
#include "ui/reward/BonusItemDetailDisplay.h"

#include "helper/item/ItemInfoUtil.h"
#include "model/guest/GuestBonusType.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/itemInfo/equipment/ItemInfoCd.h"
#include "scenes/party/AddSatisfiedScoreWin.h"
#include "scenes/room/RoomBgmLocator.h"
#include "ui/item/GetItemWindow.h"
#include "ui/reward/CertBonusItemAndRecipeDisplay.h"
#include "ui/reward/CertBonusItemsDisplay.h"
#include "ui/reward/CertBonusRecipeDisplay.h"
#include "ui/reward/CertBonusUnlockWorkDisplay.h"
#include "ui/reward/RewardPicture.h"
#include "ui/stamp/StampHelper.h"
#include "util/FutureCreator.h"
#include "zel/core/Director.h"
#include "zel/display/text/FTETextFieldBuilder.h"
#include "zel/loader/SoundLoader.h"
#include "zel/sound/XSoundManager.h"

namespace {

struct UnAchivedCertDetailView : ViewOf<UnAchivedCertDetailView> {
  static constexpr auto File = "ui/reward/detail.svg";
  Part<Text> labelBonus{this, "labelBonus"}, tfType{this, "tfType"};
  Part<TmButton> closeBtn{this, "closeBtn"};
};

bool isRecipeReward(const Ref<Item>& item) {
  return bool(item->itemInfo().as<ItemInfoRecipe>());
}

}  // namespace

Future<> BonusItemDetailDisplay::show(const QString& title, const Ref<Item>& item,
                                      const Ref<Container>& container,
                                      const BonusDetailOptions& options) {
  auto display = make<BonusItemDetailDisplay>(title, Items{item}, options);
  (container ? container : Director::topLayerSprite())->addChild(display);
  Completer<> closed;
  // The display has dropped its own listeners by then.
  auto ear = make<Object>();
  // The closure holds the ear, which keeps the listener's owner alive after show() has returned.
  display->sigClose.addOnce(ear.get(), [ear, closed] { closed.complete(); });
  return closed.future();
}

BonusItemDetailDisplay::BonusItemDetailDisplay(QString title, Items items,
                                               BonusDetailOptions options)
    : title_(std::move(title)), items_(std::move(items)), options_(std::move(options)) {}

BonusItemDetailDisplay::~BonusItemDetailDisplay() = default;

// showBonus() comes last because its branches move, hide or rewrite the labels fetched from the
// view here.
void BonusItemDetailDisplay::setUp() {
  MSprite::setUp();
  bg_ = addChild(TransparentTouchButton::createPane(options_.bgAlpha));
  if (options_.closeWithBgTouch) bg_->sigTouch.add(this, &BonusItemDetailDisplay::close);
  auto view = addChild(make<UnAchivedCertDetailView>());
  labelBonus = view->labelBonus;
  tfType = view->tfType;
  closeBtn_ = view->closeBtn;
  labelBonus->setText(title_);
  closeBtn_->sigTouch.add(this, &BonusItemDetailDisplay::close);
  showBonus(items_);
}

// The order of the tests matters. A plain recipe in front sends the whole reward to the recipe
// display, even when it is the only entry. After that, one item with two recipes is known by its
// count: 2 recipes out of 3 entries. An empty reward leaves just the title.
void BonusItemDetailDisplay::showBonus(const Items& items) {
  if (items.empty()) return;
  if (!items.front().as<BonusItem>() && isRecipeReward(items.front())) return showRecipes(items);
  if (items.size() == 1) return showSingle(items.front());
  if (std::ranges::count_if(items, isRecipeReward) == std::ssize(items) - 1)
    return showItemAndRecipes(items);
  Ref<Node> board = $(Art::make("ui/reward/marks.svg#listBoard")).pos(40, 76).addTo(this);
  // Two items share a row of 65, the same step as in CertBonusItemsDisplay. Five items make (5 +
  // 1) / 2 = 3 rows and a height of 283.
  board->setHeight(88 + 65 * ((items.size() + 1) / 2));
  addChild(labelBonus);  // in front of the board
  $(make<CertBonusItemsDisplay>(items)).y(140).addTo(this);
}

// Goes from the special kinds to the general one. A null from RewardPicture::load() means that
// there is no picture to show, and the item falls through to the stamp, the material decoration or
// the ordinary window.
void BonusItemDetailDisplay::showSingle(const Ref<Item>& item) {
  if (auto bonus = item.as<BonusItem>()) return showOther(*bonus);
  Ref<ItemInfo> info = item->itemInfo();
  if (auto cd = info.as<ItemInfoCd>()) return showCd(cd);
  picture_ = RewardPicture::load(info);
  if (picture_) return showPicture(info);
  if (item->itemInfoId == ItemInfoInternal::ID_STAMP) {
    // The stamp window is given the title itself, so the label would repeat it.
    labelBonus->setVisible(false);
    return StampHelper::showExplainStampWindow(item->num, title_, this);
  }
  if (item->itemInfoId == ItemInfoInternal::ID_MATERIAL_DECO_NUM)
    return showMaterialDeco(item->num);
  showItemWindow(item);
}

void BonusItemDetailDisplay::showRecipes(const Items& items) {
  embed(make<CertBonusRecipeDisplay>(items, false, options_.autoCloseRecipeDisplay,
                                     options_.hideMakeInfo),
        "\n新しいアイテムが製造できるようになります");
  // embed() has to come first, since it sets recipes_.
  recipes_->tfTitle->setY(recipes_->tfTitle->y() + 36);
}

void BonusItemDetailDisplay::showItemAndRecipes(const Items& items) {
  showItemWindow(items.front(), -42);
  embed(make<CertBonusItemAndRecipeDisplay>(items, false),
        "さらに新しいアイテムが製造できるようになります");
}

// Fits a recipe display into this one. Its own close button is hidden, so that closing goes
// through this display and its cleanup, and its signals hide and wake this display around the
// visit to the detail scene.
void BonusItemDetailDisplay::embed(const Ref<RecipeRewardDisplay>& recipes, const QString& title) {
  recipes_ = recipes;
  recipes->titleAtDetailScene = "ごほうびで製造できるようになるアイテム";
  recipes->tfTitle->setText(title);
  recipes->closeBtn->setVisible(false);
  addChild(recipes);
  addChild(labelBonus);  // in front of their board
  labelBonus->setY(94);
  recipes->sigTransitDetailScene.add(this, [this] {
    setVisible(false);
    deactivate();
  });
  recipes->sigReturnFromDetailScene.add(this, [this] {
    // Just the pure recipe display closes by itself; an item with recipes comes back even with the
    // option set. On this path neither sigReturnFromDetailScene nor activate() follows, because
    // the display is gone.
    if (options_.autoCloseRecipeDisplay && recipes_.as<CertBonusRecipeDisplay>()) return close();
    setVisible(true);
    sigReturnFromDetailScene.dispatch();
    activate();
  });
}

void BonusItemDetailDisplay::showOther(const BonusItem& bonus) {
  if (bonus.isUnlockWork()) {
    auto job =
        $(make<CertBonusUnlockWorkDisplay>(bonus.data.toObject<WorkInfo>())).y(52).addTo(this);
    // That button would take away the job alone and leave the dark pane standing.
    job->closeBtn->setVisible(false);
    job->labelTitle->setText("新しいバイトができるようになります");
    labelBonus->setY(108);
  } else if (bonus.isAddSatisfiedScore()) {
    int score = bonus.data.toObject<GuestBonusType>()->addSatisfiedScore;
    $(make<AddSatisfiedScoreWin>(title_, score, /*removeButton=*/true))
        .centerX()
        .centerY()
        .addTo(this);
    labelBonus->setVisible(false);
  }
}

void BonusItemDetailDisplay::showItemWindow(const Ref<Item>& item, double offsetY) {
  Ref<ItemInfo> info = item->itemInfo();
  // Without item information the title stays as the only content, which is why the label is hidden
  // at the very end.
  if (!info) return;
  $(make<GetItemWindow>(info, nullptr, item->num, title_))
      .pos(242, 155 + offsetY)
      .addTo(this)
      ->removeOkButton();
  labelBonus->setVisible(false);
}

void BonusItemDetailDisplay::showMaterialDeco(int num) {
  if (!options_.subData) return;
  auto material = options_.subData.toObject<ItemInfo>();
  $(GetItemWindow::createMaterialDeco(material, num, title_)).pos(242, 155).addTo(this);
  Ref<MuseumDonation> donation = UserData::viewer()->getMuseumDonation(*material);
  // The window already carries the title, so the label is free to serve as the line with the
  // number owned. No donation record counts as 0.
  labelBonus->setText(QString("所持数: %1個").arg(donation ? donation->decoPlaceNum : 0));
  labelBonus->setY(460);
  labelBonus->setSize(22);
  labelBonus->setColor(0xDDDDDD);
}

void BonusItemDetailDisplay::showCd(const Ref<ItemInfoCd>& cd) {
  // The loading icon is made while the lambda is being built, so it is on screen before the track
  // arrives.
  SoundLoader::load(cd->mp3).then(this, [this, cd,
                                         loading = addLoadingIcon()](const Ref<Sound>& track) {
    // The player may have closed the display while the track was loading. Starting it then would
    // leave it playing, as dispose() has already had its turn to bring the room's music back.
    if (!isOnStage()) return;
    loading->removeFromParent();
    $(Art::make("ui/item/music_preview.svg")).name("IconMusicPreview").pos(370, 152).addTo(this);
    // Kept not just for playing: dispose() takes a set sound_ as the sign that the room's music
    // was replaced.
    sound_ = make<XSound>(track);
    XSoundManager::playBgm(sound_);
    tfType->setY(tfType->y() + 80);
    labelBonus->setY(labelBonus->y() + 20);
    describe(*cd);
  });
}

void BonusItemDetailDisplay::showPicture(const Ref<ItemInfo>& info) {
  // Where the title belongs depends on the area of the picture, so it stays hidden until
  // describe() shows it again or the loading fails.
  labelBonus->setVisible(false);
  Ref<Node> loading = addLoadingIcon();
  FutureCreator::loader(picture_).then(
      this,
      [this, info, loading] {
        loading->removeFromParent();
        double scale = RewardPicture::isWallOrFloor(info) ? 1.5 : pictureScale(picture_->height());
        QRectF area =
            addChild(make<RewardPicture>(info, picture_, scale, QPointF(480, 320)))->area();
        // Both labels are placed from the area actually covered, before describe(), which writes
        // name and explanation relative to tfType.
        labelBonus->setY(area.top() - 42);
        tfType->setY(area.bottom() + 10);
        describe(*info);
      },
      [this] { labelBonus->setVisible(true); });
}

// The steps run from large to small and the first one reached wins, so their order must stay. A
// height of 210 gets 1.4 and is shown 294 high; 50 reaches none and gets 1.8, which makes 90.
double BonusItemDetailDisplay::pictureScale(double height) {
  constexpr std::pair<double, double> From[] = {{300, 1.2}, {250, 1.3}, {200, 1.4}, {160, 1.45},
                                                {120, 1.5}, {100, 1.6}, {80, 1.7}};
  for (auto [least, scale] : From) {
    if (height >= least) return scale;
  }
  return 1.8;
}

Ref<Node> BonusItemDetailDisplay::addLoadingIcon() {
  return $(Art::make("common.svg#loadingIcon")).name("loading_icon").pos(820, 500).addTo(this);
}

// Name and explanation stand 32 and 66 below tfType, so callers move that label first.
void BonusItemDetailDisplay::describe(const ItemInfo& info) {
  labelBonus->setVisible(true);
  tfType->setText(ItemInfoUtil::getJapaneseTypeName(info));
  writeCentred(info.name, 24, tfType->y() + 32);
  writeCentred(info.explain, 20, tfType->y() + 66);
}

void BonusItemDetailDisplay::writeCentred(const QString& text, double size, double y) {
  FTETextFieldBuilder::build(text)
      .width(960)
      .size(size)
      .multiline()
      .alignCenter()
      .color(0xFFFFFF)
      .y(y)
      .addTo(this);
}

// With `withBg` false the pane keeps its touch area, while the buttons lose theirs. activate()
// refreshes the pane in either case.
void BonusItemDetailDisplay::deactivate(bool withBg) {
  if (withBg) bg_->removeTouchArea();
  closeBtn_->removeTouchArea();
  if (recipes_) recipes_->btnShowItems->removeTouchArea();
}

void BonusItemDetailDisplay::activate() {
  bg_->refreshTouchArea();
  closeBtn_->refreshTouchArea();
  if (recipes_) recipes_->btnShowItems->refreshTouchArea();
}

void BonusItemDetailDisplay::close() {
  // Leaving the parent may drop the last reference, and the two calls after it still need the
  // object.
  Ref<BonusItemDetailDisplay> self(this);
  removeFromParent();
  dispose();
  sigClose.dispatch();
}

void BonusItemDetailDisplay::dispose() {
  if (picture_) picture_->unload();
  // The exchange clears sound_, so a second dispose() doesn't start the room's music again, and a
  // display that played nothing leaves the music alone.
  if (std::exchange(sound_, nullptr)) XSoundManager::playBgm(RoomBgmLocator::bgm());
  if (recipes_) recipes_->dispose();
  MSprite::dispose();
}
