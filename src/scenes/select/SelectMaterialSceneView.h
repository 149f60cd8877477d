/*
 * Binds the nodes of the bag picture, writes the fill of the bag, and starts with the optional
 * buttons hidden. The scene that uses it decides which of them to show, so one picture can serve
 * several screens.
 */
#pragma once

#include "model/player/UserData.h"
#include "scenes/select/GridView.h"

/// The picture of the bag, and of the picker of a material to give. All its buttons but those of
/// every grid are hidden until the screen shows them.
class SelectMaterialSceneView : public GridViewOf<SelectMaterialSceneView> {
 public:
  static constexpr auto File = "select/material.svg";

  Part<Text> tfTitle{this, "tfTitle"};
  Part<Text> tfNum{this, "tfNum"};
  Part<Text> tfSelectedNum{this, "tfSelectedNum"};
  Part<TmButton> btnWakuAdd{this, "btnWakuAdd"};
  Part<TmButton> btnMatometeSuteru{this, "btnMatometeSuteru"};
  Part<TmButton> btnSuteruAll{this, "btnSuteruAll"};
  Part<TmButton> btnCancel{this, "btnCancel"};
  Part<TmButton> btnAddWishlist{this, "btnAddWishlist"};
  Part<TmButton> btnRemoveWishlist{this, "btnRemoveWishlist"};
  Part<TmButton> btnEditWishlist{this, "btnEditWishlist"};
  Part<TmButton> btnSuteru{this, "info.btnSuteru"};
  Part<TmButton> btnHowToGet{this, "info.btnHowToGet"};
  Part<TmButton> btnMakableItem{this, "info.btnMakableItem"};
  // For a present.
  Part<TmButton> btnPresent{this, "info.btnPresent"};
  Part<Node> numLabel{this, "info.numLabel"};
  Part<Text> tfMyNum{this, "info.tfMyNum"};
  Part<Text> tfHisNum{this, "info.tfHisNum"};
  Part<Text> tfAlert{this, "info.tfAlert"};

  // Reads the player's record at the moment of the call, and gives for instance "48 / 50". It
  // doesn't follow later changes, so it has to be called again after them.
  void showCapacity() {
    const UserData& player = *UserData::viewer();
    tfNum->setText(QString("%1 / %2").arg(player.materialNum).arg(player.maxMaterialNum));
  }

 protected:
  void setUp() override {
    GridViewOf::setUp();
    // A new optional button must be added here too, or it is visible from the start. The list type
    // is spelled out because bare braces would make a list of Part copies.
    for (const Ref<TmButton>& button : std::initializer_list<Ref<TmButton>>{
             btnWakuAdd, btnMatometeSuteru, btnSuteruAll, btnCancel, btnAddWishlist,
             btnRemoveWishlist, btnEditWishlist, btnSuteru, btnHowToGet, btnMakableItem,
             btnPresent}) {
      button->setVisible(false);
    }
    numLabel->setVisible(false);
  }
};
