#pragma once

#include <functional>

#include "lumcomponents/core/IContainerUI.h"
#include "lumcomponents/core/LumSprite.h"
#include "platform/display/Paint.h"

class Model;
class UIForm;
class UIWindow;

/// Builds lists and pages from XML layouts. A screen hands over an empty container and a layout,
/// finds its list by id, fills it and listens:
///
///     TouchGuard::enableMouseEventWhileActive(this);
///     auto container = addChildAtWithMouseEnabled(make<Container>(), 0);   // under the title bar
///     container->setY(LayoutConst::SCENE_BAR_HEIGHT);
///     UI::create(container, R"(
///       <list id="list1" gapV="24" background="#D2F4FF,#FFFFFF" colour="#CCCCCC" arrows="true">
///         <horizontal>
///           <imageLoader id="face">88</imageLoader>
///           <label id="name" alignV="centre"><font color="#663333" size="32"/></label>
///         </horizontal>
///       </list>)", 854, 564);
///     list_ = UI::findViewById<UIList>("list1");
///     list_->setData({ValueMap{{"name", user->name}, {"face", picture}, {"user", user}}, …});
///     list_->sigClicked().add(this, [this] { visit(list_->row()["user"].toObject<UserData>()); });
///
/// There is one tree in the whole program, and `create` clears the one before. A screen that was
/// covered by another such screen builds its own again when it comes back.
///
/// Sizes are the container's own units. Nothing is clipped: rows scroll on under the screen's bars.
class UI {
 public:
  UI() = delete;

  static constexpr double PADDING = 10;
  static constexpr auto RESIZED = "resized";  // on the container, after the window has changed

  // The tree.

  /// Gives back the root. Without a size it fills the stage. An unknown tag throws a `LayoutError`
  /// and leaves no tree.
  static Ref<Container> create(const Ref<Container>& screen, const LayoutXml& xml,
                               double width = -1, double height = -1);
  static inline Signal<> sigCreated;
  /// Null when there is no tree, no such id, or the component is of another class. What stands in a
  /// list needs its row: `findViewById<UIImage>("face", 3)`.
  template <class T = Node>
  static Ref<T> findViewById(const QString& id, int row = -1, int group = -1) {
    const Ref<Container>& top = root();
    return Ref<T>(top ? dynamic_cast<T*>(IContainerUI::findViewFrom(*top, id, row, group))
                      : nullptr);
  }
  /// Null while there is no tree.
  static const Ref<Container>& root();
  static const Ref<Container>& uiLayer() { return root(); }
  static const Attributes& attributes();
  static constexpr double scale() { return 1; }

  /// Lays the tree out again in that size, or in the stage's.
  static void layout(double width = -1, double height = -1);
  /// Builds it anew in the stage's size.
  static void redraw();
  /// Destroys and removes the item's children. Without an item, the tree ends.
  static void clear(Container* item = nullptr);

  // Over the tree.

  static const Ref<Container>& windowLayer();
  /// A missing size is 0.8 of the tree's. While any pop-up shows, the tree is dim and deaf.
  static Ref<UIWindow> createPopUp(const LayoutXml& xml, double width = -1, double height = -1,
                                   double curve = 10, bool centre = true);
  static void showPopUp(const Ref<UIWindow>& window);
  static void hidePopUp(const Ref<UIWindow>& window);
  static void removePopUp(const Ref<UIWindow>& window);
  static void centrePopUps();
  static void dimUI();
  static void unDimUI();
  static void showActivityIndicator();
  static void hideActivityIndicator();

  // Tags. A layout can name nothing but what is listed here.

  using Builder = std::function<Ref<Container>(Container*, const LayoutXml&, const Attributes&)>;
  /// Adds a component to the table, from the component's own file:
  ///
  ///     static const bool hasButtonTag = UI::extend<UIButtonX>("button");
  template <class T>
  static bool extend(const QString& tag) {
    return extend(tag, builderOf<T>());
  }
  static bool extend(const QString& tag, Builder builder);
  template <class T>
  static Builder builderOf() {
    return [](Container* parent, const LayoutXml& xml, const Attributes& attributes) {
      return Ref<Container>(make<T>(parent, xml, attributes));
    };
  }
  /// Lets forms hold a node that is no component. Its name is the tag's namespace, "::" and the
  /// tag; it takes what it needs from the element.
  static bool addClass(const QString& name, std::function<Ref<Node>(const LayoutXml&)> builder);
  static Ref<Node> createOther(const LayoutXml& xml);

  static bool isContainer(const QString& tag);  // it is in the table
  static bool isForm(const QString& tag);
  /// Builds the component of a tag in the table; null for any other.
  static Ref<Container> containers(Container* screen, const LayoutXml& xml, Attributes attributes);

  /// What makes the forms and the data models.
  static Ref<UIForm> (*FormClass)(Container* parent, const LayoutXml&, const Attributes&, bool row,
                                  bool inGroup);
  static Ref<Model> (*ModelClass)(Container* owner, const LayoutXml& model,
                                  const LayoutXml& sendModel);

  // Colours.

  /// "#" and up to six hexadecimal digits, or a decimal number; anything else is a bluish grey.
  static unsigned toColourValue(QString text);
  static Colours toColourVector(const QString& text);
  /// What a `background` means. One colour is itself and none is transparent. Two are a gradient
  /// down the box; a third value is the side of a square after which it repeats, a fourth its
  /// angle.
  static Paint backgroundPaint(const Colours& colours, QRectF box);
  /// Replaces what the target has drawn. Without a target it is the root.
  static void drawBackgroundColour(const Colours& colours, double width, double height,
                                   LumSprite* target = nullptr, double padding = 0);
  static void drawStageBackground();

 private:
  static void resize();
};
