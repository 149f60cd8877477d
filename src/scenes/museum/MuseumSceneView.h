#pragma once

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "ui/component/CachedTextField.h"
#include "ui/talk/SerifuBalloon.h"
#include "zel/ui/component/TabButton.h"
#include "zel/ui/component/TmButton.h"

class UserData;

/// The museum's entrance hall with all that its modes show, which is hidden at first.
class MuseumSceneView : public ViewOf<MuseumSceneView>, public SerifuBalloon {
 public:
  static constexpr auto File = "museum/museum.svg";

  MuseumSceneView() : SerifuBalloon(this, 308) {}

  /// With the touch areas of its buttons.
  static void showGroup(Container& group, bool visible);

  Part<TmButton> closeBtn{this, "closeBtn"}, btnAddKMoney{this, "btnAddKMoney"};
  Part<Container> point_header{this, "point_header"};
  void showPoints(const UserData& player);

  Part<Container> top_buttons{this, "top_buttons"};
  Part<TmButton> btnDonate{this, "btnToDonate"}, btnWatch{this, "btnWatch"};
  Part<TmButton> btnCert{this, "btnCert"}, btnOmoide{this, "btnOmoide"};
  Part<TmButton> btnCase{this, "btnCase"}, btnHelp{this, "btnHelp"};

  // The curator.
  Part<Container> curatorPlace{this, "curatorPlace"};

  // The lists.
  Part<Container> material_header{this, "material_header"}, multi_buttons{this, "multi_buttons"};
  Part<Text> tfNum{this, "tfHeld"}, tfSelectedNum{this, "tfSelectedNum"};
  Part<TmButton> btnWakuAdd{this, "btnWakuAdd"}, btnMatometeDonate{this, "btnMatometeDonate"};
  Part<TmButton> btnSuteruAll{this, "btnSuteruAll"}, btnCancel{this, "btnCancel"};
  std::vector<Ref<TabButton>> tabs;
  Part<TmButton> btnReturn{this, "btnReturn"};
  Part<TmButton> cursorLeft{this, "cursorLeft"}, cursorRight{this, "cursorRight"};
  Part<Text> tfPage{this, "tfPage"};
  Part<Node> text_no_item{this, "text_no_item"};

  static QPointF cellPlace(int slot) { return {348. + 121 * (slot % 5), 100. + 150 * (slot / 5)}; }
  /// The shelves behind the cells, and the pager.
  void setShelvesVisible(bool visible);
  void hideTabs();
  /// Off while the panel covers the tabs and `btnReturn`.
  void setSideTouchable(bool touchable);

 protected:
  void setUp() override;

 private:
  Part<Node> shelves{this, "shelves"};
  Part<CachedTextField> ctfTolmi{this, "ctfTolmi"}, ctfKmoney{this, "ctfKmoney"};
  Part<CachedTextField> ctfFriendPoint{this, "ctfFriendPoint"}, ctfMile{this, "ctfMile"};
};
