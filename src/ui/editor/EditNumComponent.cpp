/*
 * Adds the window's view in setUp, and fills in number, bounds and texts in initialize. That order
 * is needed: initialize looks the text fields up by name and writes to tfNum, which are there only
 * once the view has been added.
 */
#include "ui/editor/EditNumComponent.h"

#include "platform/art/View.h"
#include "zel/ui/component/TmButton.h"

class EditNumWinView : public ViewOf<EditNumWinView> {
 public:
  static constexpr auto File = "ui/editor/edit_num.svg";
  Part<Text> tfTitle{this, "tfTitle"}, tfMessage{this, "tfMessage"}, tfNum{this, "tfNum"};
  Part<TmButton> btnPlus{this, "btnPlus"}, btnMinus{this, "btnMinus"};
  Part<TmButton> btnCancel{this, "btnCancel"}, btnOk{this, "btnOk"};
};

void EditNumComponent::setUp() {
  NumberEditor::setUp();
  addView(make<EditNumWinView>());
}

void EditNumComponent::initialize(int num, int min, int max, const QString& title,
                                  const QString& message) {
  setNumber(num, min, max);
  find<Text>("tfTitle")->setText(title);
  find<Text>("tfMessage")->setText(message);
}
