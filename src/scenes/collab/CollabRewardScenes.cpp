/*
 * Shows what a collaboration asks for and what it gives, in two variants that share showList. Each
 * variant supplies title, address, count and a function that turns an index into an Entry;
 * showList makes a button of it when SixSlots builds the page. The marks come from status_, which
 * is never null because the base class puts an empty status in place of a missing one.
 */
#include "scenes/collab/CollabRewardScenes.h"

#include "lumcomponents/text/Markup.h"
#include "platform/art/View.h"
#include "scenes/collab/CollabLoader.h"
#include "scenes/collab/SixSlots.h"
#include "ui/dialog/TamveloDialog.h"
#include "ui/item/ItemIcon.h"
#include "ui/reward/BonusItemDetailDisplay.h"

namespace {

struct CollabRewardSceneView : ViewOf<CollabRewardSceneView> {
  static constexpr auto File = "collab/rewards.svg";

  Part<Text> tfTitle{this, "tfTitle"};
  Part<TmButton> resultAndRewardButton{this, "resultAndRewardButton"};
};

struct CollabRewardButton : ViewOf<CollabRewardButton> {
  static constexpr auto File = "collab/reward_button.svg";

  Part<TmButton> button{this, "btnReward"};
  Part<Text> tfDescription{this, "tfDescription"};
  Part<Container> iconPlace{this, "iconPlace"};
  Part<Node> mission_clear{this, "mission_clear"};
};

/// A thing of the other game, in a cell like those of our own.
struct OtherAppItemIcon : ViewOf<OtherAppItemIcon> {
  static constexpr auto File = "collab/other_item.svg";

  Part<Container> picturePlace{this, "picturePlace"};
  Part<Text> tfNum{this, "tfNum"};
};

constexpr int RewardIconSize = 78;
constexpr QPointF MiddleOfOtherItem{33, 33};

// The picture comes from a loader, with a loading mark for the wait and an error picture for a
// failure, so the cell and its number can be shown at once.
Ref<Node> makeOtherAppItemIcon(const CollabInfo& info, const CollabOtherReward& reward) {
  auto icon = make<OtherAppItemIcon>();
  auto picture = make<LoaderWrapper>(CollabLoader::createOtherAppItemIconLoader(info, reward),
                                     LoaderWrapper::createLoadingMark());
  picture->errorObj = LoaderWrapper::createErrorPicture();
  picture->setMarkOffset(MiddleOfOtherItem);
  icon->picturePlace->addChild(picture);
  icon->tfNum->setText("×" + Markup::plainText(reward.num));
  return icon;
}

}  // namespace

// entryAt is called for the slots of the page on show, and again when the player comes back to
// that page. With 8 entries the first page asks for 0 to 5 and the second for 6 and 7. It must
// therefore give the same entry for the same index each time, with a new picture node, as the old
// page's nodes are disposed of.
void CollabRewardScene::showList(const QString& title, const QString& explainUrl, int count,
                                 std::function<Entry(int)> entryAt) {
  auto view = addView<CollabRewardSceneView>();
  view->tfTitle->setText(title);
  view->resultAndRewardButton->sigTouch.add(this, [this, explainUrl] { showWebPage(explainUrl); });
  keep(make<SixSlots>(*view, count, [entryAt](int index) {
    Entry entry = entryAt(index);
    auto button = make<CollabRewardButton>();
    button->tfDescription->setText(Markup::plainText(entry.description));
    button->iconPlace->addChild(entry.picture);
    button->mission_clear->setVisible(entry.isCleared);
    // The listener is tied to the button, so it ends with the page that the button is on.
    button->button->sigTouch.add(button.get(), entry.onTouch);
    return button;
  }));
}

void CollabPomulAppRewardScene::initialize() {
  std::vector<CollabSelfReward> rewards = info_->selfRewards;
  // Entries without a reward are dropped before they are counted: of 5 with one empty, 4 remain
  // and fill the slots without a gap. This works on a copy, so info_ keeps its full list.
  std::erase_if(rewards, [](const CollabSelfReward& one) { return !one.reward; });
  showList(info_->gameName + "での達成条件ともらえるアイテム", info_->selfExplainUrl,
           static_cast<int>(rewards.size()), [this, rewards](int index) {
             auto [id, item, description] = rewards[index];
             return Entry{description, ItemIcon::create(item, RewardIconSize),
                          info_->rewarded && status_->selfRewarded.get(id),
                          [this, item] { BonusItemDetailDisplay::show("報酬", item, Ref(this)); }};
           });
}

// Nothing is filtered here, so the index is also the one in info_->otherRewards.
void CollabOtherAppRewardScene::initialize() {
  showList("ちいさなともだち ぽむるてきろでの達成条件と" + info_->gameName + "でもらえるアイテム",
           info_->otherExplainUrl, static_cast<int>(info_->otherRewards.size()), [this](int index) {
             const CollabOtherReward& reward = info_->otherRewards[index];
             QString text = reward.reward + " × " + Markup::plainText(reward.num);
             // Both this and reward are references into objects that the scene holds, and serve
             // only within the call. The touch handler outlives it and so takes a copy of the
             // text.
             const BitSet& marks = info_->rewarded ? status_->otherRewarded : status_->status;
             return Entry{reward.description, makeOtherAppItemIcon(*info_, reward),
                          marks.get(reward.id), [text] { TamveloDialog::showAlert("報酬", text); }};
           });
}
