/*
 * Lets five whole numbers be set with buttons and passes them to `TestAdScene`. Each number lives
 * in a helper that changes it, shows it and then signals the change. The scene holds the helpers
 * and reads their values directly, both for the aspect ratio and when the next screen opens.
 */
#include "scenes/development/ads/SetupTestAdScene.h"

#include "platform/art/View.h"
#include "platform/text/Text.h"
#include "scenes/development/ads/TestAdScene.h"
#include "zel/core/Director.h"
#include "zel/ui/component/TmButton.h"

namespace {

/// A whole number without bounds, and the four buttons that change it.
class ValueInputComponentHelper : public Object {
 public:
  ValueInputComponentHelper(int value, Ref<Container> component)
      : value(value), component_(std::move(component)) {}

  int value;
  Signal<int> sigChangeValue;

 protected:
  void setUp() override {
    Object::setUp();
    for (auto step : {std::pair("btnMinusTen", -10),
                      {"btnMinusOne", -1},
                      {"btnPlusOne", 1},
                      {"btnPlusTen", 10}}) {
      component_->find(step.first).as<TmButton>()->sigTouch.add(this, [this, by = step.second] {
        // The value is stored before the signal goes out, because `showRatio` takes no argument
        // and reads `value` itself.
        value += by;
        show();
        sigChangeValue.dispatch(value);
      });
    }
    show();
  }

 private:
  void show() { component_->find("tfValue").as<Text>()->setText(QString::number(value)); }

  Ref<Container> component_;
};

struct SetupTestAdSceneView : ViewOf<SetupTestAdSceneView> {
  static constexpr auto File = "development/setup_test_ad.svg";
  Part<Container> componentWidth{this, "componentWidth"}, componentHeight{this, "componentHeight"},
      componentX{this, "componentX"}, componentY{this, "componentY"},
      componentOffset{this, "componentOffset"};
  Part<Text> tfAspectRatio{this, "tfAspectRatio"};
  Part<TmButton> btnNext{this, "btnNext"};
};

}  // namespace

void SetupTestAdScene::initialize() {
  auto view = addChild(make<SetupTestAdSceneView>());
  auto bind = [this](int value, const Ref<Container>& component) {
    // The scene keeps the helper, so the bare pointers captured by the handlers below stay valid
    // as long as it does.
    return keep(make<ValueInputComponentHelper>(value, component)).get();
  };
  auto *width = bind(190, view->componentWidth), *height = bind(380, view->componentHeight);
  auto *x = bind(0, view->componentX), *y = bind(0, view->componentY),
       *offset = bind(0, view->componentOffset);

  auto showRatio = [=, text = view->tfAspectRatio.get()] {
    // 190 by 380 gives 0.5. A height of 0 gives "inf" or "-inf" by the sign of the width, and
    // "nan" when the width is 0 too.
    double ratio = height->value != 0 ? double(width->value) / height->value
                                      : width->value * std::numeric_limits<double>::infinity();
    text->setText(QString::number(ratio, 'g', QLocale::FloatingPointShortest));
  };
  showRatio();
  width->sigChangeValue.add(this, showRatio);
  height->sigChangeValue.add(this, showRatio);
  // Captures pointers and not numbers, so the values are those at the moment of the tap.
  view->btnNext->sigTouch.add(this, [=] {
    Director::pushScene(
        make<TestAdScene>(x->value, y->value, width->value, height->value, offset->value));
  });
}
