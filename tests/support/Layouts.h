#pragma once

#include "lumcomponents/UI.h"
#include "support/Screen.h"
#include "zel/ui/touch/TouchGuard.h"

/// A scene that holds nothing but a layout, at its top left, and hears the pointer.
struct LayoutTest : ScreenTest {
  struct Bare : Scene {
    bool globalTabInvisible() const override { return true; }
  };

  LayoutTest() {
    Ref<Scene> scene = push<Bare>();
    reach<Bare>();
    screen = scene->addChildWithMouseEnabled(make<Container>());
    TouchGuard::of(scene.get()).enableMouseEvent(true);
    settle();
  }
  ~LayoutTest() override { UI::clear(); }

  template <class T = Container>
  Ref<T> create(const LayoutXml& xml, double width = 960, double height = 640) {
    return UI::create(screen, xml, width, height).as<T>();
  }
  /// From now on `taken` tells of these events.
  void listen(const Ref<Node>& node, std::initializer_list<const char*> events) {
    for (const char* name : events)
      node->sigEvent(name).add(ear.get(), [=, this] { heard << name; });
  }
  /// The finger, in the layout's units.
  void press(double x, double y) { driver.press(screen->toStage({x, y})); }
  void moveTo(double x, double y) { driver.moveTo(screen->toStage({x, y})); }
  void hold(double x, double y, Seconds time) {
    press(x, y);
    pass(time);
    driver.release();
  }
  unsigned colourAt(int x, int y) {
    return driver.picture().pixel(screen->toStage(QPointF(x, y)).toPoint()) & 0xFFFFFF;
  }

  Ref<Container> screen;
};
