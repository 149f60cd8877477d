#pragma once

#include "model/Item.h"
#include "model/itemInfo/ItemInfo.h"
#include "ui/image/LoaderWrapper.h"
#include "zel/display/Align.h"

class CachedTextField;

struct ItemIconOptions {
  bool equipped = false;  // on the pale blue ground
  bool noBg = false;
  Ref<LoaderWrapper> wrapper = {};  // a pool's picture, in place of loading one
  bool noNum = false;               // no count; money is drawn larger instead
  bool hatena = false;              // a question mark in place of the item's picture
};

/// The square in which every grid, list and window shows an item: its picture, which loads by
/// itself, and on it a count and marks. Without an item it is an empty square.
///
///     addChild(ItemIcon::create(item, 70));                  // with its count or amount
///     addChild(make<ItemIcon>(info))->setChecked(true);
class ItemIcon : public MSprite {
 public:
  explicit ItemIcon(Ref<ItemInfo> info, int size = 100, ItemIconOptions options = {});
  ~ItemIcon() override;
  /// Money shows its amount, and other things their count from "×2" on.
  static Ref<ItemIcon> create(const Ref<Item>& item, int size = 100,
                              const ItemIconOptions& options = {});

  const Ref<ItemInfo>& itemInfo() const { return itemInfo_; }
  int size() const { return size_; }
  virtual double getHeight() const { return size_; }
  /// The `LoaderWrapper`, or the lock; null when there is neither.
  const Ref<Node>& icon() const { return icon_; }
  /// The picture is there. Not told when it fails.
  Signal<ItemIcon*> sigCompleteLoad;

  // The count, at the lower left.
  /// Money has none.
  void setNum(int num, bool allowZero = false);
  int num() const { return num_; }
  void setText(const QString& text, unsigned color);
  void changeTextColor(unsigned color);
  void setFontSize(int size);
  void removeNum() { remove(numText_); }

  // An amount, on a strip along the lower edge.
  void attachInternalNum(int value);
  /// For days without ads; the picture makes room.
  void attachDayNum(int value);
  void removeInternalNum() { remove(strip_); }

  // Marks. "New" and "recommended" take the same place; switching either off empties it.
  bool isNew() const { return label_ && label_->name() == "text_new"; }
  void setIsNew(bool isNew);
  bool isOsusume() const { return label_ && label_->name() == "text_osusume"; }
  void setIsOsusume(bool isOsusume);
  bool isWished() const { return bool(wished_); }
  void setIsWished(bool isWished);
  bool checked() const { return bool(check_); }
  void setChecked(bool checked);
  void attachBorderTextDeco();
  void removeBorderTextDeco() { remove(deco_); }
  /// Any other picture, scaled like the cell.
  void attachDisplayObject(const Ref<Node>& object, VAlign valign, HAlign halign,
                           double offsetX = 0, double offsetY = 0);

  /// Of this picture and all later ones; 1 is normal.
  void setIconBrightness(double brightness);
  /// Darkens this picture alone.
  void darkenIcon();
  double brightnessWhenDarken = 0.25;

  /// Another item in the same cell. The count and the amount go; the marks stay but for "DECO".
  void replaceItem(const Ref<ItemInfo>& info, const ItemIconOptions& options = {});
  void removeItemIcon();
  void soldOut();
  /// A lock that names the level which opens it.
  void lock(int level);

  /// On: it is disposed of when it leaves the stage.
  bool autoDispose = false;
  void dispose() override;

 protected:
  void setUp() override;
  void onRemovedFromStage() override;
  /// Drawn for a cell of 100.
  virtual Ref<Node> createIconBg(bool equipped);

 private:
  double scale() const { return size_ / 100.; }
  void showBackground(bool equipped);
  void showPicture(const ItemIconOptions& options);
  void placePicture(const Ref<LoaderWrapper>& wrapper, bool hatena);
  void afterLoad(LoaderWrapper* wrapper);
  bool holdsPicture() const { return icon_ && icon_->parent() == this; }
  void attachStrip(const QString& text);
  /// A mark of the cell's art, at a place and scale.
  Ref<Node> addMark(const char* name, double x, double y, double scale = 1);
  template <class T>
  static void remove(Ref<T>& part) {
    if (part) std::exchange(part, nullptr)->removeFromParent();
  }

  Ref<ItemInfo> itemInfo_;
  int size_;
  ItemIconOptions first_;
  bool noAttachNum_ = false;
  int num_ = 0, fontSize_ = -1;
  unsigned numTextColor_ = 0xFFFF00;
  double iconBrightness_ = 1;
  bool isEquipped_ = false, willBlur_ = false, isSilhouette_ = false;
  Ref<Node> background_, icon_, label_, wished_, check_, deco_, presentOnly_, attached_, strip_;
  Ref<Node> numText_;
};
