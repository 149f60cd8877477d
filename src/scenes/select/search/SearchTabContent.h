#pragma once

#include "platform/art/View.h"
#include "scenes/common/StageTextField.h"
#include "zel/ui/component/TmButton.h"

/// What the search tab shows in place of the grid: a box for a keyword, the last keywords, of which
/// a tap puts one into the box, and the buttons of the three searches.
class SearchTabContent : public ViewOf<SearchTabContent> {
 public:
  static constexpr auto File = "select/search_tab.svg";
  static constexpr int KeywordLimit = 12;

  Part<TmButton> btnKeywordSearch{this, "btnKeywordSearch"};
  Part<TmButton> btnSeriesSearch{this, "btnSeriesSearch"};
  Part<TmButton> btnColorSearch{this, "btnColorSearch"};
  Ref<StageTextField> inputText;

  /// As many as fit into three lines, the newest first.
  void refreshHistories();

 protected:
  void setUp() override;

 private:
  Part<Container> inputPlace_{this, "inputPlace"};
  Part<Container> histories_{this, "histories"};
};
