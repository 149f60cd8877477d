#pragma once

#include "async/Future.h"
#include "platform/clip/Loader.h"
#include "platform/display/Bitmap.h"
#include "scenes/room/Chara.h"
#include "zel/display/MSprite.h"

class Shape;
class Tween;
struct Equipments;

/// The room as every room-like screen shows it: the picture of wall and floor, the two large
/// pieces of furniture, the characters, and fades. All in it is measured in room units; its scene
/// scales it by `LayoutConst::ROOM_OBJECT_SCALE`, fills it from the back to the front, and disposes
/// of it, with all that it was given.
class RoomContainerBase : public MSprite {
 public:
  static constexpr int ROOM_WIDTH = 498, ROOM_HEIGHT = 372;
  static constexpr int OnTop = -1;  // in place of a child index

  explicit RoomContainerBase(bool fillBgBlack = true);
  ~RoomContainerBase() override;

  // The background.

  Ref<Bitmap> wallAndFloor;
  /// One that is as wide as the widest screen.
  void addWallAndFloor(const Ref<Bitmap>& bitmap, int index = OnTop);
  void replaceWallAndFloor(const Ref<Bitmap>& bitmap);
  /// One that begins at the room's origin.
  void addBitmapAsWallAndFloorSimply(const Ref<Bitmap>& bitmap, int index = OnTop);

  // The furniture. Either kind may stand in either slot: the slot decides x, and the kind y.

  Ref<Loader> object, table;  // what stands in the two slots
  bool isPlacedTableAsObject = false, isPlacedObjectAsTable = false;
  virtual bool existsObject() const { return bool(object); }
  virtual bool existsTable() const { return bool(table); }

  /// Fills the slot as the equipment says, by the right one of the four below.
  void placeObject(const Ref<Loader>& loader, const Equipments& equipments);
  void placeTable(const Ref<Loader>& loader, const Equipments& equipments);
  virtual void addObject(const Ref<Loader>& loader, int adjustX, int adjustY, int index = OnTop);
  virtual void addTable(const Ref<Loader>& loader, int adjustX, int adjustY, int index = OnTop);
  virtual void addTableAsObject(const Ref<Loader>& loader, int adjustX, int adjustY,
                                int index = OnTop);
  virtual void addObjectAsTable(const Ref<Loader>& loader, int adjustX, int adjustY,
                                int index = OnTop);
  /// Each gives back what stood in the slot, still loaded, and throws when nothing did.
  virtual Ref<Loader> replaceObject(const Ref<Loader>& loader, int adjustX, int adjustY);
  virtual Ref<Loader> replaceTable(const Ref<Loader>& loader, int adjustX, int adjustY);
  virtual Ref<Loader> replaceTableAsObject(const Ref<Loader>& loader, int adjustX, int adjustY);
  virtual Ref<Loader> replaceObjectAsTable(const Ref<Loader>& loader, int adjustX, int adjustY);

  virtual void refreshObjectX(int adjustX) { object->setX(calculateObjectX(adjustX)); }
  virtual void refreshTableX(int adjustX) { table->setX(calculateTableX(adjustX)); }
  static double calculateObjectX(int adjustX);
  static double calculateObjectY(int adjustY);
  static double calculateTableX(int adjustX);
  static double calculateTableY(int adjustY);

  /// The furniture stands still, and so costs no drawing; characters go on.
  bool isPauseAnime = false;
  virtual void pauseAnimation();
  virtual void resumeAnimation();
  /// For as long as the room lasts: nothing sets it going again.
  void stopAnimation();

  // The characters. None stands where a banner would hide its feet.

  Ref<Chara> chara;  // the room's own creature, with the id 0
  /// The creature with what is shown just before and behind it. It is this that changes its depth.
  Ref<Container> charaContainer;
  std::vector<Ref<Chara>> additionalChara;

  virtual void addChara(const Ref<Chara>& creature, double x, double y);
  void addAdditionalChara(const Ref<Chara>& other, double x, double y);
  void addAdditionalCharaAt(const Ref<Chara>& other, double x, double y, int index);
  void addAdditionalCharaToCharaContainerAt(const Ref<Chara>& other, double x, double y, int index);
  Ref<Chara> getAdditionalChara(int id) const;  // or null
  std::vector<Ref<Chara>> getCharas(const Ref<Chara>& excluded = nullptr) const;
  /// These dispose of those whom they remove.
  bool removeAdditionalChara(int id);
  void removeAllAdditionalChara();
  void removeCharasExcludesMainChara();
  /// Puts all characters before everything else, the nearest in front. The creature leaves its
  /// container by this.
  void refreshCharaOrder();
  void addChildFrontChara(const Ref<Node>& node);
  void addChildBackChara(const Ref<Node>& node);

  // Fades.

  bool noTab = false;  // they also cover the place of the navigation bar
  /// Does nothing until the last one has been faded in again.
  void fadeOut(double time, int r, int g, int b, double alpha, bool behindChara = false);
  void fadeIn(double time);
  /// The same for one that was cut short: the next needn't wait for its end.
  void dropFade(double time);

  // Panning, in stage units. However x is set, it stays where the room fills the screen.

  void setX(double x);
  Signal<double> sigSetX;

  Drawing* drawing() const override;
  void dispose() override;

 protected:
  void setUp() override;
  void onMoved() override;
  static void pauseAnime(const Ref<Loader>& loader);
  static void resumeAnime(const Ref<Loader>& loader);
  /// Gives the memory of a picture back, if there is one.
  static void release(const Ref<Bitmap>& bitmap);

 private:
  using Add = void (RoomContainerBase::*)(const Ref<Loader>&, int, int, int);

  void put(const Ref<Node>& node, double x, double y, int index);
  Ref<Loader> replace(Ref<Loader> old, Add add, const Ref<Loader>& loader, int adjustX,
                      int adjustY);
  void removeCharas(const std::function<bool(const Ref<Chara>&)>& isMeant);
  void addBesideChara(const Ref<Node>& node, int offset);
  Future<> fadeTo(double alpha, double time);

  bool fillBgBlack_;
  bool isStopped_ = false;  // for good
  Ref<Shape> black_;        // no child, since scripts count those
  Ref<Shape> fadeFill_;
  Ref<Tween> fade_;
  int minRoomX_ = 0, maxRoomX_ = 0;
};
