#pragma once

#include "model/campaign/Campaign.h"
#include "model/campaign/CollabStatus.h"
#include "platform/text/Text.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

/// What all pages of one collaboration have in common.
class CollabPage : public Scene {
 public:
  explicit CollabPage(Ref<CollabInfo> info) : info_(std::move(info)) {}

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  /// Shows the view under the collaboration's name, with a working close button.
  template <class V>
  Ref<V> addView() {
    auto view = addChild(make<V>());
    view->template find<Text>("tfTitle")->setText(info_->name);
    view->template find<TmButton>("closeBtn")->sigTouch.add(this, [] { Director::popScene(); });
    return view;
  }

  void showHelp();
  /// A whole address, or a path of the content server.
  void showWebPage(const QString& url);
  /// The list of what is earned here, which needs the server only once all has been handed out.
  void showOwnRewards();
  void showOtherAppRewards();

  /// The player's id in the other game; empty while he has registered none.
  QString registeredId() const;

  Ref<CollabInfo> info_;

 private:
  Future<Ref<CollabStatus>> fetchStatus();
};
