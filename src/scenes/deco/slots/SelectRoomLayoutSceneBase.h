#pragma once

#include "model/deco/RoomLayout.h"
#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "zel/core/Scene.h"
#include "zel/ui/component/TmButton.h"

class RoomLayoutButton;

class SelectRoomLayoutSceneView : public ViewOf<SelectRoomLayoutSceneView> {
 public:
  static constexpr auto File = "deco/slots.svg";
  Part<TmButton> closeBtn{this, "closeBtn"};
  Part<TmButton> cursorLeft{this, "cursorLeft"}, cursorRight{this, "cursorRight"};
  Part<TmButton> btnSave{this, "btnSave"}, btnLoad{this, "btnLoad"}, btnDelete{this, "btnDelete"};
  Part<Node> titleSave{this, "titleSave"}, titleLoad{this, "titleLoad"};
  Part<Node> hint{this, "hint"}, labelUpdated{this, "labelUpdated"};
  Part<Text> tfPage{this, "tfPage"}, tfDataSlot{this, "tfDataSlot"}, tfUpdated{this, "tfUpdated"};
  Part<Text> ftfLayoutName{this, "ftfLayoutName"};
  Part<Container> preview{this, "preview"};
};

/// The slots of saved layouts, four to a page, beside a panel that tells of the chosen one. When
/// they can't be had, it says so and closes.
class SelectRoomLayoutSceneBase : public Scene {
 public:
  static constexpr int BUTTON_NUM = 4;

  ~SelectRoomLayoutSceneBase() override;
  bool globalTabVisibleOnNarrowScreen() const override { return false; }

 protected:
  explicit SelectRoomLayoutSceneBase(bool isPartyRoom);
  void initialize() override;

  /// Shows the title, and connects the buttons, which are hidden.
  virtual void initializeView() = 0;
  /// A slot was chosen, or the chosen one has changed.
  virtual void refreshInfoPanelView();
  /// The service has changed the chosen slot.
  void refreshSelectedSlot();
  /// Null for an empty slot.
  Ref<RoomLayout> selectedLayout() const { return all_->at(isPartyRoom, selectedIndex); }

  const bool isPartyRoom;
  Ref<SelectRoomLayoutSceneView> view;
  int selectedIndex = -1;

 private:
  void initializeButtons();
  void followOtherDevices();
  void showPage(int page);
  void select(int index);

  Ref<RoomLayouts> all_;
  std::vector<Ref<RoomLayoutButton>> buttons_;
  Ref<RoomLayoutButton> roomPreview_;
  int curPage_ = 0;
};
