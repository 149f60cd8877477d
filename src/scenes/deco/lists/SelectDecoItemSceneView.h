/*
 * Binds the named nodes of one SVG picture to typed fields, so that tabs, counters and buttons can
 * be used without looking them up by string. Once the base has been set up, `setUp` pairs each of
 * the five tabs with its caption, which is a separate node of the same picture.
 */
#pragma once

#include "scenes/select/GridView.h"
#include "zel/ui/component/TabButton.h"

/// The picture of the lists of decorations. A tab's caption is its accessory.
class SelectDecoItemSceneView : public GridViewOf<SelectDecoItemSceneView> {
 public:
  static constexpr auto File = "deco/list.svg";
  Part<TabButton> tabSmallObj{this, "tabSmallObj"};
  Part<TabButton> tabOverWall{this, "tabOverWall"};
  Part<TabButton> tabCeiling{this, "tabCeiling"};
  Part<TabButton> tabMaterial{this, "tabMaterial"};
  Part<TabButton> tabSearch{this, "tabSearch"};
  Part<Text> labelPlacedNum{this, "labelPlacedNum"}, tfPlacedSum{this, "tfPlacedSum"};
  Part<Node> tf_explain_material{this, "tf_explain_material"};
  Part<TmButton> btnSort{this, "btnSort"};
  Part<TmButton> btnChange{this, "info.btnChange"}, btnRemove{this, "info.btnRemove"};
  Part<Text> tfType{this, "info.tfType"}, tfNum{this, "info.tfNum"};
  Part<Text> tfPlacedNum{this, "info.tfPlacedNum"};
  Part<Text> ftfExplain{this, "info.ftfExplain"};
  Part<Container> parameters{this, "info.parameters"};

 protected:
  void setUp() override {
    GridViewOf::setUp();
    // The captions have no fields of their own. Code that moves a tab reaches its caption through
    // `accessory()` and has to move it too.
    tabSmallObj->setAccessory(find("tabOverTextSmallObj"));
    // The caption's name has a small w where the tab's has a capital one.
    tabOverWall->setAccessory(find("tabOverTextOverwall"));
    tabCeiling->setAccessory(find("tabOverTextCeiling"));
    tabMaterial->setAccessory(find("tabOverTextMaterial"));
    tabSearch->setAccessory(find("tabOverTextSearch"));
  }
};
