/*
 * Shows the pictures on offer page by page and changes the player's own after he confirms. One
 * fixed set of buttons serves all pages: showPage gives them new urls, and a touch passes the url
 * of the moment to confirm. That opens a window with the old and the new picture, and on OK sends
 * the url to the platform. The picture at the top changes only when the reply has come.
 */
#include "scenes/select/SelectProfileImageScene.h"

#include "model/player/UserData.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "quorbi/Quorbi.h"
#include "quorbi/rpc/PeopleRpc.h"
#include "ui/image/ProfileIcon.h"
#include "ui/image/UrlImageButton.h"
#include "ui/list/PagePosition.h"
#include "ui/toast/Toast.h"
#include "ui/window/ModalLayer.h"
#include "util/TransitSceneUtil.h"
#include "util/waiting/HandleFutureUtil.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

class SelectProfileImageSceneView : public ViewOf<SelectProfileImageSceneView> {
 public:
  static constexpr auto File = "select/profile_image.svg";

  Part<TmButton> closeBtn{this, "closeBtn"};
  Part<TmButton> cursorLeft{this, "cursorLeft"}, cursorRight{this, "cursorRight"};
  Part<Text> tfPage{this, "tfPage"};
  Part<Container> currentPlace{this, "currentPlace"};
};

namespace {

class ProfileImageWindow : public ViewOf<ProfileImageWindow> {
 public:
  static constexpr auto File = "select/profile_image_window.svg";

  Part<TmButton> btnOk{this, "btnOk"}, btnCancel{this, "btnCancel"};
  Part<Container> before{this, "before"}, after{this, "after"};
};

// Eighteen portraits in six columns make three rows.
constexpr int PortraitColumns = 6, PortraitsPerPage = 18;

}  // namespace

void TransitSceneUtil::pushSelectProfileImageScene() {
  Director::pushScene(make<SelectProfileImageScene>());
}

SelectProfileImageScene::SelectProfileImageScene() = default;
SelectProfileImageScene::~SelectProfileImageScene() = default;

void SelectProfileImageScene::initialize() {
  // Fetched before the buttons are made, since they take their first pictures from this list.
  urls_ = PeopleRpc::getProfileImageUrls();
  view_ = addChild(make<SelectProfileImageSceneView>());
  view_->closeBtn->sigTouch.add(this, [] { Director::popScene(); });
  view_->cursorLeft->sigTouch.add(this, [this] { showPage(page_ - 1); });
  view_->cursorRight->sigTouch.add(this, [this] { showPage(page_ + 1); });
  showCurrent(make<ProfileIcon>(UserData::viewer()->personId, 52));

  for (int slot = 0; slot < PortraitsPerPage; ++slot) {
    auto button = make<UrlImageButton>(urls_[slot], 80, 80, ImageFrame{.borderSize = 3});
    auto [row, column] = std::div(slot, PortraitColumns);
    button->setName("portrait" + QString::number(slot));
    // The cells lie 126 apart across and 140 down, so row 1, column 2 is at x = 324, y = 276.
    button->setPosition(72 + 126 * column, 136 + 140 * row);
    // Holds the slot and not the url, because the button shows another picture on another page.
    button->sigTouch.add(this, [this, slot] { confirm(buttons_[slot]->url()); });
    buttons_.push_back(addChild(button));
  }
  showPage(0);
}

void SelectProfileImageScene::showPage(int page) {
  page_ = page;
  int count = static_cast<int>(urls_.size());
  for (int slot = 0; slot < PortraitsPerPage; ++slot) {
    int index = page * PortraitsPerPage + slot;
    UrlImageButton& button = *buttons_[slot];
    // With 20 pictures, page 1 shows indices 18 and 19 in slots 0 and 1, and hides the other
    // sixteen buttons.
    button.setVisible(index < count);
    // A button that already has the right url is left alone, as on the first call, when they were
    // all made with the urls of page 0.
    if (index < count && button.url() != urls_[index]) button.replace(urls_[index]);
  }
  PagePosition::of(page, count, PortraitsPerPage)
      .show(*view_->cursorLeft, *view_->cursorRight, *view_->tfPage);
}

void SelectProfileImageScene::confirm(const QString& url) {
  constexpr ImageFrame Frame{.borderSize = 4, .borderColor = 0xCCCCCC};
  auto window = make<ProfileImageWindow>();
  // Made without an id and filled by replace, which also takes the flag that a change has been
  // made here.
  window->before->addChild(make<ProfileIcon>(QString(), 100, Frame))
      ->replace(UserData::viewer()->personId, changed_);
  window->after->addChild(make<UrlImage>(url, 100, 100, Frame));
  // The handlers and the reply below are bound to this layer and hold it by plain pointer, so they
  // don't own it.
  ModalLayer* layer = ModalLayer::open(this, window, {.darkness = 0.8}).get();

  window->btnCancel->sigTouch.add(layer, [this, layer] {
    changed_ = false;
    layer->close();
  });
  window->btnOk->sigTouch.add(layer, [this, layer, url] {
    HandleFutureUtil::syncNormal(Quorbi::current()->people->updateProfileImage(url))
        .then(layer, [this, layer, url] {
          // Built from the new url rather than from the person's id, under which the device may
          // still keep the former picture.
          showCurrent(make<UrlImage>(url, 52, 52));
          changed_ = true;
          Toast::show("プロフィール画像を変更しました", 3);
          layer->close();
        });
  });
}

void SelectProfileImageScene::showCurrent(const Ref<FramedImage>& picture) {
  // Null on the first call, from initialize; later the old picture has to go before the new one
  // takes its place.
  if (current_) current_->removeFromParent();
  current_ = view_->currentPlace->addChild(picture);
}
