#pragma once

#include "async/Future.h"
#include "ui/item/ItemIcon.h"
#include "zel/display/text/FTETextField.h"

struct GetItemOptions {
  bool mailboxNote = false;  // it went to the mailbox
  QString title = {};
  double offsetX = 0;
  bool donateMileNote = false;
  double outDelay = 0.3;  // from its leaving to the end of the future
};

/// Tells the player what he has got. It slides in, and leaves on a tap on the stage; its "OK" is
/// only drawn. Screens with a frame of their own make one and change its texts.
class GetItemWindow : public MSprite {
 public:
  static Future<> show(const Ref<Container>& container, const Ref<ItemInfo>& info, int num,
                       const GetItemOptions& options = {});
  static Future<> showAtCompleteMaking(const Ref<Container>& container, const Ref<ItemInfo>& info);
  /// One more of that material may stand in the room. It needs a title.
  static Future<> showMaterialDeco(const Ref<Container>& container, const Ref<ItemInfo>& material,
                                   const GetItemOptions& options);

  /// The same, for a screen that places it itself.
  static Ref<GetItemWindow> createMaterialDeco(const Ref<ItemInfo>& material, int num,
                                               const QString& title);

  /// A view is 500 wide and has a text "tfType"; only the standard one takes the title.
  explicit GetItemWindow(Ref<ItemInfo> info, Ref<Container> view = nullptr, int num = 1,
                         QString title = {});

  Ref<ItemIcon> icon;
  Ref<FTETextField> ftfName, ftfExplain;

  /// Makes the standard view shorter.
  void removeOkButton();
  // Notes at the foot of the standard view.
  void addExplainInMessageBox() { addNote("explainInMessageBox"); }
  void addExplainDonateMile() { addNote("explainDonateMile"); }

  void dispose() override;

 protected:
  void setUp() override;

 private:
  Future<> slideIn(const Ref<Container>& container, const GetItemOptions& options);
  void addNote(const char* name);
  void growBy(double height);

  Ref<ItemInfo> info_;
  Ref<Container> view_;
  int num_;
  QString title_;
  double height_ = 370;  // of the standard view's frame
};
