#pragma once

#include "lumcomponents/list/UIList.h"
#include "ui/list/PaginationData.h"
#include "util/waiting/WaitSwitch.h"
#include "zel/display/LoadingIconWithDark.h"

class Text;
class TmButton;

/// Shows the pages of a source in a list, with buttons to go on and back. While a page is on its
/// way the screen is busy; one that fails or is empty is told in an alert, and the rows stay.
///
///     paging_ = keep(make<HistoryPaging>(UI::findViewById<UIList>("list"), make<HistoryData>()));
///     paging_->initializePageElement(view->btnLeft, view->btnRight, view->tfPage);
///     paging_->show();
///
/// Make a new one, with a new source, each time that the list is shown, and dispose of the old one
/// first.
class AbstractPaginationHelper : public Object {
 public:
  AbstractPaginationHelper(Ref<UIList> uiList, Ref<PaginationData> paginationData);
  ~AbstractPaginationHelper() override;

  /// Before or after `show`.
  void initializePageElement(Ref<TmButton> prevButton, Ref<TmButton> nextButton,
                             Ref<Text> pageText = nullptr);
  /// That page, scrolled to y. The server's pages always begin with page 0.
  void show(int page = 0, double y = 0);

  const Ref<UIList> uiList;
  const Ref<PaginationData> paginationData;

  /// Also clears the list's tree.
  void dispose() override;
  void dropCallbacks() override;

 protected:
  void setUp() override;

  /// The list's records for those of a page.
  virtual ValueList createListData(const ValueList& datas) = 0;
  /// A row was tapped; `data` is what `createListData` made for it.
  virtual void onSelected(int index, const Value& data) = 0;
  /// Shortly after a page was shown: for pictures and marks in its rows.
  virtual void procAfterComplete() {}
  /// The screen is free again by now. It goes back to the page that shows, and tells the player.
  virtual void onErrorGettingData(const Error& error);

  int timeoutSec = 20;

 private:
  void onNext();
  void onPrev();
  void await(const Future<ValueList>& page);
  void onPage(const ValueList& page);
  void refreshPageElement();
  QString pageText() const;

  Ref<TmButton> prevButton_, nextButton_;
  Ref<Text> pageText_;
  double nextScrollPosition_ = 0;
  WaitSwitch<LoadingIconWithDark> fetching_;
};
