/*
 * Shows users already found by a search as a list, without loading anything itself; a tap on a row
 * visits that user.
 */
#include "scenes/social/SearchByNameResultScene.h"

#include "platform/art/View.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

namespace {

struct SearchByNameResultSceneView : ViewOf<SearchByNameResultSceneView> {
  static constexpr auto File = "social/search_result.svg";
  Part<TmButton> closeBtn{this, "closeBtn"};
};

}  // namespace

void SearchByNameResultScene::initialize() {
  ListPage::initialize();
  auto view = addChild(make<SearchByNameResultSceneView>());
  view->closeBtn->sigTouch.addOnce(this, [] { Director::popScene(); });
  sigRow.add(this, [](const Value& row) { UserRow::visit(row); });
  // The list is built at the first activation only, so coming back from a visit doesn't build it
  // again.
  sigSceneActive.addOnce(this, &SearchByNameResultScene::initializeUI);
}

// The builder reads users_ through this when it runs, so users_ must be filled by then.
void SearchByNameResultScene::initializeUI() {
  showList(UserRow::LAYOUT, [this] {
    ValueList rows;
    for (const auto& user : users_) rows.push_back(UserRow::record(user));
    return rows;
  });
}
