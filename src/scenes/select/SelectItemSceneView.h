/*
 * Binds the named nodes of the equipment picture to typed members, and on set-up joins the
 * category tabs to their captions. The names given to the parts have to match those in the
 * picture, and the tab names also serve to find the captions.
 */
#pragma once

#include "scenes/select/GridView.h"
#include "zel/ui/component/TabButton.h"

/// The picture of the equipment picker. A tab's caption "tabOverText…" is its accessory.
class SelectItemSceneView : public GridViewOf<SelectItemSceneView> {
 public:
  static constexpr auto File = "select/equipment.svg";

  Part<TabButton> tabWall{this, "tabWall"};
  Part<TabButton> tabFloor{this, "tabFloor"};
  Part<TabButton> tabTable{this, "tabTable"};
  Part<TabButton> tabObj{this, "tabObj"};
  Part<TabButton> tabClothes{this, "tabClothes"};
  Part<TabButton> tabCd{this, "tabCd"};
  Part<TabButton> tabSearch{this, "tabSearch"};
  Part<TmButton> btnSort{this, "btnSort"};
  Part<TmButton> btnChange{this, "info.btnChange"};
  Part<TmButton> btnTreeDeco{this, "info.btnTreeDeco"};
  Part<Text> tfNeedLv{this, "info.tfNeedLv"};
  Part<Text> tfNum{this, "info.tfNum"};
  Part<Text> tfRarity{this, "info.tfRarity"};
  Part<Text> tfType{this, "info.tfType"};
  Part<Text> tfUserLevel{this, "info.tfUserLevel"};
  Part<Text> ftfExplain{this, "info.ftfExplain"};
  Part<Container> parameters{this, "info.parameters"};

  std::vector<Ref<TabButton>> allTabs() const {
    return {tabClothes, tabWall, tabFloor, tabTable, tabObj, tabCd, tabSearch};
  }

 protected:
  void setUp() override {
    GridViewOf::setUp();
    for (const Ref<TabButton>& tab : allTabs()) {
      // Cutting the first three letters off the name turns tabWall into Wall, and so finds
      // tabOverTextWall. A new tab in allTabs needs a name that begins with "tab" and a caption
      // node to match.
      tab->setAccessory(find("tabOverText" + tab->name().mid(3)));
    }
  }
};
