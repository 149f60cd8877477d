#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/contest/ContestDetailScene.h"
#include "service/RoomContestService.h"
#include "zel/ui/component/TabButton.h"
#include "zel/ui/component/TmButton.h"

class UIList;

/// The bars above and below every list of photos. Each list takes out what it has no use for.
struct PhotoListView : ViewOf<PhotoListView> {
  static constexpr auto File = "contest/photo_list.svg";

  Part<Text> tfTitle{this, "tfTitle"}, tfLikeNum{this, "tfLikeNum"}, tfPage{this, "tfPage"};
  Part<Node> text_no_message{this, "text_no_message"};
  Part<TmButton> closeBtn{this, "closeBtn"}, btnReturn{this, "btnReturn"};
  Part<Container> paginationFooter{this, "paginationFooter"}, tabs{this, "tabs"};
  Part<TmButton> btnPrev{this, "btnPrev"}, btnNext{this, "btnNext"};
  Part<TabButton> tab24hour{this, "tab24hour"}, tab72hour{this, "tab72hour"},
      tabAll{this, "tabAll"}, tabNew{this, "tabNew"};
};

/// A list of the contest's photos, each with its title, date, poster and likes. A tap opens the
/// photo's page. A failed fetch leaves a button that tries again.
class AbstractRoomPhotoListScene : public Scene {
 public:
  using Photos = RoomContestService::Photos;

  explicit AbstractRoomPhotoListScene(QString title);
  ~AbstractRoomPhotoListScene() override;

  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  void initialize() override;
  void finalize() override { clearRows(); }

  /// Before the first fetch. As it stands, the list has neither tabs nor pages.
  virtual void prepareView();
  /// Null when the contest that it is about has ended.
  virtual std::optional<Future<Photos>> fetch() = 0;
  /// After a fetch.
  virtual void updateView() {}
  /// The rank of the page's first row; 0 for a list without ranks.
  virtual int firstRank() const { return 0; }
  /// Its period also says which likes the rows show.
  virtual ContestDetailScene::Options detailOptions() const { return {}; }

  void reload();

  Ref<PhotoListView> view_;
  Photos photos_;

 private:
  void offerRetry();
  void clearRows();
  void showRows();
  void showLikes(int row);
  void openDetail();

  QString title_;
  Ref<Container> listArea_;
  Ref<UIList> list_;
  Ref<Node> errorView_;
};
