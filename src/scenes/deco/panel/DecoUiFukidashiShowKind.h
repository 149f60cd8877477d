#pragma once

#include "platform/art/View.h"
#include "zel/ui/component/TmCheckBox.h"

class LayoutDecoItemScene;

/// The balloon beside the side menu that hides kinds of decorations, to get at what lies behind
/// them. The kind of the selected piece stays. Its origin is the top of the menu's left edge.
class DecoUiFukidashiShowKind : public ViewOf<DecoUiFukidashiShowKind> {
 public:
  static constexpr auto File = "deco/show_kind.svg";
  explicit DecoUiFukidashiShowKind(LayoutDecoItemScene* editor = nullptr) : editor_(editor) {}

  /// After somebody else has shown a layer.
  void refreshChecked();

 protected:
  void setUp() override;
  void onAddedToStage() override;

 private:
  struct Check {
    TmCheckBox* box;
    const ClassInfo* kind;
  };
  std::array<Check, 3> checks() const;
  void onCheck(const Check& check);

  LayoutDecoItemScene* editor_;  // which keeps it
  Part<TmCheckBox> btnCeiling{this, "btnCeiling"}, btnOverwall{this, "btnOverwall"},
      btnSmallObj{this, "btnSmallObj"};
};
