/*
 * Times a scrolling list of friends, drawn into a picture in memory instead of the window.
 * FriendList sets up the game and the records, build() makes the list from the layout and draws it
 * once, and fling() moves it by touches from the driver. build() has to come before fling(), which
 * looks the list up by its id.
 */
#include "Measures.h"
#include "lumcomponents/UI.h"
#include "lumcomponents/list/UIList.h"
#include "platform/display/Pixels.h"
#include "platform/display/Renderer.h"
#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"
#include "zel/core/ZelRootSprite.h"
#include "zel/ui/touch/TouchGuard.h"

namespace {

// The ids face, name, comment and date are also the keys of each record in FriendList.
constexpr auto FriendLayout = R"(
  <list id="list" gapV="12" background="#D2F4FF,#FFFFFF" colour="#CCCCCC" arrows="true">
    <horizontal>
      <imageLoader id="face">88</imageLoader>
      <vertical alignV="centre">
        <label id="name"><font color="#663333" size="32"/></label>
        <label id="comment"><font color="#663333" size="20"/></label>
      </vertical>
      <label id="date" alignH="right"><font color="#999999" size="20"/></label>
    </horizontal>
  </list>)";

/// The running game with a list of friends, each with a picture and three labels.
class FriendList {
 public:
  explicit FriendList(int rows) {
    root_ = Stage::get().addChild(make<Root>());
    // Gives the root time to start and run its scene, which runningScene() has to find below.
    driver_.run(0.1);
    TouchGuard::of(root_.get()).enableMouseEvent(true);
    screen_ = Director::runningScene()->addChildWithMouseEnabled(make<Container>());
    for (int i = 0; i < rows; ++i) {
      // The colour differs by one from row to row, so each friend has a picture of its own.
      records_.push_back(ValueMap{{"face", make<Pixels>(100, 100, 0xFFF7C873 - i)},
                                  {"name", QString("ともだちのポムル %1").arg(i)},
                                  {"comment", QString("きょうは%1回なでてもらいました").arg(i)},
                                  {"date", QString("2025/6/%1").arg(i % 30 + 1)}});
    }
  }
  ~FriendList() {
    UI::clear();
    Stage::get().removeChild(root_);
  }

  /// With the clearing of the one before, and the first picture.
  void build() {
    UI::create(screen_, FriendLayout, 960, 640);
    UI::findViewById<UIList>("list")->setData(records_);
    draw();
  }

  /// Processor time of a frame, with its ticks and its drawing, while the list is flung down and up
  /// again. Most of the rows that come into sight were never drawn before.
  double fling() {
    constexpr int Flings = 16, TicksOfFinger = 4, Frames = 12;
    double before = processorMs();
    for (int i = 0; i < Flings; ++i) {
      // The first 12 flings drag the finger up by 160, the last 4 drag it down by as much.
      double step = i < Flings * 3 / 4 ? -40 : 40;
      driver_.press({400, 320});
      for (int tick = 1; tick <= TicksOfFinger; ++tick) {
        driver_.moveTo({400, 320 + tick * step});
        driver_.run(0.0101);
      }
      driver_.release();
      draw();
      // Begins at 1 because the drawing right after the release is the first of the 12 frames.
      for (int frame = 1; frame < Frames; ++frame) {
        driver_.run(1.0 / Stage::FrameRate);
        draw();
      }
    }
    // A list that stood still would look cheap; -1 marks such a run. The 12 flings against 4 leave
    // it well away from the top.
    bool moved = UI::findViewById<UIList>("list")->scrollPositionY() > 2000;
    return moved ? (processorMs() - before) / (Flings * Frames) : -1;
  }

 private:
  class Root : public ZelRootSprite {
    void start() override { Director::run(make<Scene>()); }
  };
  void draw() { renderer_.update(Stage::get(), {}, picture_, picture_.rect()); }

  // Declared first, so it is destroyed last, after the nodes and the renderer.
  Driver driver_;
  Ref<Node> root_;
  Ref<Container> screen_;
  ValueList records_;
  Renderer renderer_;
  QImage picture_{960, 640, QImage::Format_RGB32};
};

double buildList() {
  FriendList list(500);
  return medianMs([&] { list.build(); });
}

double flingList(int rows) {
  FriendList list(rows);
  list.build();
  return list.fling();
}

}  // namespace

static AddMeasure listBuild("list.build", buildList);
static AddMeasure listFrame("list.frame", [] { return flingList(500); });
static AddMeasure longListFrame("list.frame_5000_rows", [] { return flingList(5000); });
