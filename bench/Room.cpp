#include <QElapsedTimer>
#include <QTemporaryDir>

#include "Measures.h"
#include "app/Floors.h"
#include "model/Master.h"
#include "platform/driver/Driver.h"
#include "platform/files/Files.h"
#include "platform/stage/Stage.h"
#include "platform/window/GameWindow.h"
#include "quorbi/Quorbi.h"
#include "scenes/deco/LayoutDecoItemLoadingScene.h"
#include "scenes/deco/LayoutDecoItemScene.h"
#include "service/MasterService.h"
#include "support/StandIn.h"
#include "support/TrialRoom.h"
#include "zel/core/ZelRootSprite.h"

namespace {

class RoomRoot : public ZelRootSprite {
  void start() override {
    Floors::connect();
    Director::run(make<Scene>());
  }
};

/// 100 decorations of all kinds; 30 of them stand where the creature walks.
Ref<UserData> collector() {
  auto owner = make<UserData>();
  owner->equipments = {.cdId = 2000,
                       .clothesId = 1000,
                       .wallId = 4002,
                       .floorId = 3002,
                       .objId = 6003,
                       .tableId = 5003};
  int placed = 0;
  auto fill = [&](DecoLayout::Layer& layer, int count, int firstId, int kinds, int top, int range) {
    for (int i = 0; i < count; ++i, ++placed) {
      layer.push_back({firstId + placed % kinds, placed * 137 % 460, top + placed * 53 % range, -1,
                       placed % 3 == 0});
    }
  };
  DecoLayout& layout = owner->decoLayout;
  fill(layout.overWallPlacements, 15, 10000, 14, 0, 100);
  fill(layout.ceilingPlacements, 5, 11000, 9, 0, 10);
  fill(layout.smallObjBehindObjPlacements, 20, 13000, 33, 140, 30);
  fill(layout.smallObjPlacements, 20, 13000, 33, 170, 40);
  fill(layout.smallObjFrontPlacements, 10, 13000, 33, 200, 40);
  fill(layout.smallObjFrontPlacements, 30, 13000, 33, 250, 65);
  return owner;
}

/// The game with its catalogue, and the room's files in its cache.
struct RoomGame {
  QTemporaryDir folder;
  Driver driver;
  StandIn server;
  Ref<RoomRoot> root;

  explicit RoomGame(int fineness) : driver({.screen = QSize(960, 640) * fineness, .device = {}}) {
    Files::setRoot(folder.path());
    Services::init({.id = "Tamvelo", .defaultApplication = make<QuorbiApplication>()});
    root = Stage::get().addChild(make<RoomRoot>());
    bool isThere = false;
    $master().syncMaster().then(root.get(), [&] { isThere = true; });
    if (!driver.until([&] { return isThere; })) throw std::runtime_error("no catalogue");
    UserData::setViewer(collector());
    open();
  }
  ~RoomGame() { Stage::get().removeChild(root); }

  void frame() {
    driver.run(1.0 / Stage::FrameRate);
    GameWindow::current()->present();
  }
  /// Waits take no time, since the driver moves the clock; the frames in them do count.
  void open() {
    Director::replaceScene(make<TrialRoom::Loading>(UserData::viewer()));
    frame();
    for (int frames = 0; !Director::getScene<TrialRoom>(); frame()) {
      if (++frames > 240) throw std::runtime_error("the room doesn't open");
    }
  }
};

/// From the request until the room's first frame is drawn, coming from another screen.
double roomOpen() {
  RoomGame game(1);
  std::vector<double> times;
  for (int i = 0; i < 9; ++i) {
    Director::replaceScene(make<Scene>());
    game.frame();
    QElapsedTimer time;
    time.start();
    game.open();
    times.push_back(time.nsecsElapsed() / 1e6);
  }
  std::ranges::sort(times);
  return times[times.size() / 2];
}

/// The processor's time for a frame, over two minutes in which the creature never rests: it walks
/// sideways and in depth by turns, each time to another place.
double roomFrame(int fineness) {
  RoomGame game(fineness);
  Ref<Chara> chara = Director::getScene<TrialRoom>()->room->chara;
  const int frames = 120 * Stage::FrameRate;
  double before = processorMs();
  for (int i = 0, walks = 0; i < frames; ++i) {
    if (!chara->isWalking()) {
      ++walks;
      walks % 2 ? chara->walkYoko(50 + walks * 97 % 400) : chara->walkTate(260 + walks * 29 % 105);
    }
    game.frame();
  }
  return (processorMs() - before) / frames;
}

/// The processor's time for a frame while a finger, which moves twice in each, drags the frontmost
/// piece through the editor's room.
double editorDrag() {
  RoomGame game(1);
  Director::replaceScene(make<LayoutDecoItemLoadingScene>());
  if (!game.driver.until([] { return bool(Director::getScene<LayoutDecoItemScene>()); })) {
    throw std::runtime_error("the editor doesn't open");
  }
  game.driver.settle();
  auto editor = Director::getScene<LayoutDecoItemScene>();
  auto piece = editor->decoRoom()->smallObjFrontTableContainer->sprites().back();
  game.driver.tap(piece->boundsIn(Stage::get()).center());
  game.driver.settle();
  if (editor->selectedItemSprite() != piece) throw std::runtime_error("the piece isn't selected");
  game.frame();

  const int frames = 30 * Stage::FrameRate;
  auto finger = [](int move) {
    return QPointF(427 + 330 * std::sin(move / 31.), 380 + 140 * std::sin(move / 19.));
  };
  game.driver.press(finger(0));
  double before = processorMs();
  for (int move = 0; move < 2 * frames; game.frame()) {
    game.driver.moveTo(finger(++move));
    game.driver.moveTo(finger(++move));
  }
  double time = (processorMs() - before) / frames;
  QPointF lag = piece->boundsIn(Stage::get()).center() - finger(2 * frames);
  if (lag.manhattanLength() > 30) throw std::runtime_error("the piece has lost the finger");
  return time;
}

AddMeasure editorDrags("editor.drag", editorDrag);
AddMeasure roomOpens("room.open", roomOpen);
AddMeasure roomFrames("room.frame", [] { return roomFrame(1); });
AddMeasure largeRoomFrames("room.frame2", [] { return roomFrame(2); });

}  // namespace
