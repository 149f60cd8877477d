/*
 * Builds a picture from a JSON description, moves it frame by frame and prints what the frames
 * cost. `measureScene` reads the file, sets up a driver and a `ReferenceScene`, then calls `step`
 * and presents the window for each frame. The warm-up frames are drawn like the others but left
 * out of the figures. The scene puts its nodes on the global stage and keeps references just to
 * those that `step` changes.
 */
#include <QFile>
#include <QImage>
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>
#include <chrono>
#include <cstdio>

#include "Measures.h"
#include "platform/display/Container.h"
#include "platform/display/Shape.h"
#include "platform/driver/Driver.h"
#include "platform/stage/Stage.h"
#include "platform/text/Text.h"
#include "platform/window/GameWindow.h"

namespace {

// Drops the first character and reads the rest as hexadecimal: "#FF8000" becomes 0xFF8000. A
// missing or unreadable value gives 0, which is black.
unsigned color(const QJsonValue& text) {
  return text.toString().mid(1).toUInt(nullptr, 16);
}

/// Furniture with soft edges: each box fades out over the width of its edge.
void drawKind(Shape& shape, const QJsonArray& boxes) {
  // A box is a plain array: centre x and y, half width, half height, corner radius, colour and
  // edge width.
  for (const QJsonValue& value : boxes) {
    QJsonArray box = value.toArray();
    double x = box[0].toDouble(), y = box[1].toDouble(), halfWidth = box[2].toDouble();
    double halfHeight = box[3].toDouble(), radius = box[4].toDouble(), edge = box[6].toDouble();
    // The wider, half transparent shape goes first and the solid one over it. With a half width of
    // 20 and an edge of 4, that is 44 wide at 0.5, then 40 wide at full strength.
    for (double grow : {edge / 2, 0.0}) {
      shape.fill(color(box[5]), grow > 0 ? 0.5 : 1);
      shape.roundRect(x - halfWidth - grow, y - halfHeight - grow, 2 * (halfWidth + grow),
                      2 * (halfHeight + grow), 2 * (radius + grow));
    }
  }
}

// A part swings around `angle` by up to `turn` to either side. `period` is in frames and must not
// be 0, since `step` divides by it; `phase` is in radians.
struct ScenePart {
  Ref<Shape> shape;
  double angle, turn, period, phase;
};
// `x` is the place at frame 0 and `speed` the distance for each frame.
struct Creature {
  Ref<Container> node;
  double x, speed;
  std::vector<ScenePart> parts;
};

/// The picture that `scene.json` describes, with what moves in it.
class ReferenceScene {
 public:
  explicit ReferenceScene(const QJsonObject& scene) {
    Stage& stage = Stage::get();
    auto background = stage.addChild(make<Shape>());
    background->fill(Paint::linear({0, 0}, {0, 640}, {{0, 0xFFF4DC}, {1, 0xE8C898}}));
    background->rect(0, 0, 960, 640);
    for (const QJsonValue& value : scene["furniture"].toArray()) {
      auto piece = stage.addChild(make<Shape>());
      // `kind` is an index into `kinds` and has to lie within that array. Pieces of the same kind
      // share the drawing and differ in scale, angle and place.
      drawKind(*piece, scene["kinds"].toArray()[value["kind"].toInt()].toArray());
      double scale = value["scale"].toDouble();
      piece->setScale(scale);
      piece->setRotation(value["angle"].toDouble());
      // The matrix is read before a position is set, so it holds just scale and rotation. It tells
      // where the point (60, 60) of the drawing ends up, and the position then moves that point to
      // x, y. At scale 2 without rotation it maps to (120, 120), so a piece for (300, 200) is
      // placed at (180, 80).
      QPointF corner = piece->matrix().map(QPointF(60, 60));
      piece->setPosition(value["x"].toDouble() - corner.x(), value["y"].toDouble() - corner.y());
    }
    for (const QJsonValue& value : scene["creatures"].toArray()) addCreature(value.toObject());
    for (const QJsonValue& value : scene["buttons"].toArray()) addButton(value.toObject());
    for (const QJsonValue& value : scene["texts"].toArray()) {
      addText(stage, value["text"].toString(), value["x"].toDouble(), value.toObject());
    }
    // These texts start empty, since `step` writes their value before each frame is presented.
    for (const QJsonValue& value : scene["numbers"].toArray()) {
      numbers_.push_back({addText(stage, "", value["x"].toDouble(), value.toObject()),
                          value["start"].toInt(), value["step"].toInt()});
    }
    overlay_ = stage.addChild(make<Shape>());
    overlay_->fill(0, scene["overlay"]["alpha"].toDouble()).rect(0, 0, 960, 640);
    overlayFrom_ = scene["overlay"]["from"].toInt();
  }

  // All states follow from the frame number and nothing is added up, so a frame looks the same in
  // each run, however long the drawing takes. A creature from x = 10 with speed 1.5 stands at 160
  // in frame 100.
  void step(int frame) {
    overlay_->setVisible(frame >= overlayFrom_);
    for (Creature& creature : creatures_) {
      creature.node->setX(creature.x + creature.speed * frame);
      for (ScenePart& part : creature.parts) {
        part.shape->setRotation(part.angle +
                                part.turn * std::sin(2 * M_PI * frame / part.period + part.phase));
      }
    }
    for (auto& number : numbers_) {
      number.text->setText(QString::number(number.start + number.step * frame));
    }
  }

 private:
  struct Number {
    Ref<Text> text;
    int start, step;
  };

  // The description gives the baseline, but a node is placed by its top, so the font size is taken
  // off: baseline 100 and size 24 give y = 76. `x` is passed separately because buttons keep it
  // under another name.
  static Ref<Text> addText(Container& parent, const QString& text, double x,
                           const QJsonObject& from) {
    TextStyle style{.size = from["size"].toDouble(), .color = color(from["colour"])};
    auto node = parent.addChild(make<Text>(text, style));
    node->setPosition(x, from["baseline"].toDouble() - style.size);
    return node;
  }

  void addButton(const QJsonObject& from) {
    auto button = Stage::get().addChild(make<Container>());
    button->setPosition(from["x"].toDouble(), from["y"].toDouble());
    double height = from["h"].toDouble();
    auto box = button->addChild(make<Shape>());
    box->line(from["pen"].toDouble(), color(from["line"]));
    box->fill(
        Paint::linear({0, 0}, {0, height}, {{0, color(from["top"])}, {1, color(from["bottom"])}}));
    box->roundRect(0, 0, from["w"].toDouble(), height, 2 * from["radius"].toDouble());
    addText(*button, from["text"].toString(), from["textX"].toDouble(), from);
  }

  void addCreature(const QJsonObject& from) {
    Creature creature{Stage::get().addChild(make<Container>()),
                      from["x"].toDouble(),
                      from["speed"].toDouble(),
                      {}};
    creature.node->setY(from["y"].toDouble());
    for (const QJsonValue& value : from["parts"].toArray()) {
      auto shape = creature.node->addChild(make<Shape>());
      shape->setPosition(value["x"].toDouble(), value["y"].toDouble());
      shape->fill(color(value["fill"])).line(value["pen"].toDouble(), color(value["line"]));
      QJsonArray path = value["path"].toArray();
      auto at = [&](int i) { return path[i].toDouble(); };
      shape->moveTo(at(0), at(1));
      // The path is a starting point followed by six numbers for each curve. 14 numbers make two
      // curves, from i = 2 and i = 8; an incomplete group at the end is left out.
      for (int i = 2; i + 5 < path.size(); i += 6) {
        shape->cubicTo(at(i), at(i + 1), at(i + 2), at(i + 3), at(i + 4), at(i + 5));
      }
      creature.parts.push_back({shape, value["angle"].toDouble(), value["turn"].toDouble(),
                                value["period"].toDouble(), value["phase"].toDouble()});
    }
    creatures_.push_back(std::move(creature));
  }

  std::vector<Creature> creatures_;
  std::vector<Number> numbers_;
  Ref<Shape> overlay_;
  int overlayFrom_ = 0;
};

}  // namespace

void measureScene(const QString& file, double scale) {
  QFile source(file);
  QJsonObject json;
  // A file that can't be opened, isn't valid JSON or holds no object leaves `json` empty, and the
  // message below covers all these cases.
  if (source.open(QIODevice::ReadOnly)) json = QJsonDocument::fromJson(source.readAll()).object();
  if (json.isEmpty()) {
    std::fprintf(stderr, "%s: can't be read\n", qUtf8Printable(file));
    return;
  }
  QSize size(qRound(960 * scale), qRound(640 * scale));
  // The driver comes before the scene, whose constructor already needs the stage, and goes after
  // it.
  Driver driver({.screen = size, .device = {}});
  ReferenceScene scene(json);
  GameWindow* window = GameWindow::current();
  int warmup = json["frames"].toObject()["warmup"].toInt(),
      measured = json["frames"].toObject()["measured"].toInt();
  std::vector<double> times;
  double processor = 0;
  for (int frame = 0; frame < warmup + measured; ++frame) {
    // The processor's time is first read at the start of the first measured frame, so loading and
    // warm-up don't count.
    if (frame == warmup) processor = processorMs();
    auto before = std::chrono::steady_clock::now();
    scene.step(frame);
    window->present();
    if (frame >= warmup) {
      std::chrono::duration<double, std::milli> time = std::chrono::steady_clock::now() - before;
      times.push_back(time.count());
    }
  }
  processor = (processorMs() - processor) / measured;
  std::sort(times.begin(), times.end());
  // Prints the median, the 95th percentile and the processor's time for a frame, all in
  // milliseconds. Of 200 sorted times these are the entries 100 and 190. At least one frame must
  // be measured, or there is no entry to print.
  std::printf("%.3f %.3f %.3f\n", times[times.size() / 2], times[times.size() * 95 / 100],
              processor);
  // The picture is saved after the timing is over, and shows the last frame.
  if (qEnvironmentVariableIsSet("SCENE_PICTURE"))
    driver.savePicture(qEnvironmentVariable("SCENE_PICTURE"));
}
