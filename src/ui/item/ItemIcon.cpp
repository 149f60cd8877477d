/*
 * Draws an item as a cell: a background, a picture that may still be loading, and marks and
 * numbers above. `setUp` and `replaceItem` both lead to `showPicture`, which takes the given
 * `LoaderWrapper` or creates one, has `placePicture` scale and insert it, and leaves the blur of a
 * hidden material to `afterLoad`. A pool may pass a wrapper on to another cell while `icon_` still
 * refers to it, so `holdsPicture` is asked before an earlier picture is changed or disposed of.
 */
#include "ui/item/ItemIcon.h"

#include "helper/item/ItemInfoUtil.h"
#include "model/itemInfo/ItemInfoGift.h"
#include "model/itemInfo/ItemInfoGuestCard.h"
#include "model/itemInfo/ItemInfoHatena.h"
#include "model/itemInfo/ItemInfoInternal.h"
#include "model/itemInfo/equipment/ItemInfoDeco.h"
#include "model/itemInfo/equipment/ItemInfoEquipment.h"
#include "platform/art/Art.h"
#include "ui/component/CachedTextField.h"
#include "util/DisplayStringUtil.h"
#include "zel/display/Layouter.h"
#include "zel/display/UiColor.h"

namespace {
constexpr int CountSize = 24;  // as it is drawn

Ref<Container> cellPart(const char* name) {
  auto part = Art::make(QStringLiteral("ui/item/cell.svg#") + name);
  part->setName(name);
  return part;
}
}  // namespace

ItemIcon::ItemIcon(Ref<ItemInfo> info, int size, ItemIconOptions options)
    : itemInfo_(std::move(info)), size_(size), first_(std::move(options)) {}
ItemIcon::~ItemIcon() = default;

Ref<ItemIcon> ItemIcon::create(const Ref<Item>& item, int size, const ItemIconOptions& options) {
  auto cell = make<ItemIcon>(item ? item->itemInfo() : nullptr, size, options);
  if (!cell->itemInfo() || options.noNum) return cell;
  auto money = cell->itemInfo().as<ItemInfoInternal>();
  // Points get a strip, in days for `ID_HIDE_AD`; other items get "×n" from 2 upwards. An internal
  // item that is no point stays without a number, as `setNum` ignores it.
  if (money && money->isPoint() && item->num > 0) {
    money->id == ItemInfoInternal::ID_HIDE_AD ? cell->attachDayNum(item->num)
                                              : cell->attachInternalNum(item->num);
  } else if (item->num > 1) {
    cell->setNum(item->num);
  }
  return cell;
}

void ItemIcon::setUp() {
  MSprite::setUp();
  // Taken out of the field, so that the cell doesn't keep a second reference to a given wrapper.
  ItemIconOptions options = std::exchange(first_, {});
  noAttachNum_ = options.noNum || itemInfo_.as<ItemInfoEquipment>() || itemInfo_.as<ItemInfoDeco>();
  if (!options.noBg) showBackground(options.equipped);
  showPicture(options);
}

Ref<Node> ItemIcon::createIconBg(bool equipped) {
  return cellPart(equipped ? "IconEquipedBg" : "IconBg");
}

void ItemIcon::showBackground(bool equipped) {
  isEquipped_ = equipped;
  Ref<Node> background = createIconBg(equipped);
  if (background == background_) return;
  remove(background_);
  background_ = $(background).scale(scale()).addToAt(this, 0);
}

void ItemIcon::showPicture(const ItemIconOptions& options) {
  isSilhouette_ = false;
  willBlur_ = bool(itemInfo_.as<ItemInfoHatenaMaterial>());
  if (!itemInfo_) return;
  Ref<LoaderWrapper> wrapper = options.wrapper;
  if (!wrapper) {
    wrapper = LoaderWrapper::createIcon(
        options.hatena ? "icon_hatena" : ItemInfoUtil::getIconClassName(*itemInfo_));
  }
  // `placePicture` may scale `errorObj`, so a wrapper that came without one gets it before that.
  if (!wrapper->errorObj) wrapper->errorObj = LoaderWrapper::createErrorPicture();
  // A wrapper from a pool can still carry the blur of its last cell; `setIconBrightness` below
  // replaces its colours likewise.
  wrapper->setFilters({});
  placePicture(wrapper, options.hatena);
  setIconBrightness(iconBrightness_);
  if (itemInfo_.as<ItemInfoGift>()) {
    presentOnly_ = addMark("explain_only_present", 3 * scale(), 5 * scale(), scale());
  }
  // A given wrapper may have finished long ago and won't signal again, so this doesn't wait for
  // `sigComplete`.
  if (options.wrapper) afterLoad(wrapper.get());
  if (!wrapper->isComplete()) wrapper->sigComplete.addOnce(this, &ItemIcon::afterLoad);
}

void ItemIcon::placePicture(const Ref<LoaderWrapper>& wrapper, bool hatena) {
  double middle = size_ / 2.;
  if (noAttachNum_ && itemInfo_.as<ItemInfoInternal>()) {
    $(wrapper).pos(middle, middle + size_ / 7.).scale(2 * scale());
  } else if (itemInfo_.as<ItemInfoGuestCard>() && !hatena) {
    constexpr double Side = 130;  // guests are drawn from their corner
    // In a cell of 65 the scale is 0.5. The marks are drawn around their middle, so they move to
    // (65, 65) in the guest's own measure.
    $(wrapper).pos(0, 0).scale(size_ / Side);
    wrapper->setMarkOffset({Side / 2, Side / 2});
    if (!wrapper->isError()) wrapper->errorObj->setScale(2);
  } else {
    $(wrapper).pos(middle, middle).scale(1.4 * scale());
  }
  icon_ = addChildAt(wrapper, background_ ? 1 : 0);
  // Until the cell is on the stage, the wrapper would otherwise count as free, and the pool could
  // give it to the next cell.
  wrapper->reserve();
}

void ItemIcon::afterLoad(LoaderWrapper* wrapper) {
  if (icon_ != wrapper || !holdsPicture()) return;  // its pool has given it to another cell
  // The exchange lets the blur happen once, even when this is called again for the same picture.
  if (std::exchange(willBlur_, false)) {
    isSilhouette_ = true;
    setIconBrightness(iconBrightness_);
    bool strong = itemInfo_.as<ItemInfoMaterial>()->needStrongBlur();
    // Divided by the picture's scale: at 0.7, 14 becomes 20 and 8 becomes about 11.4.
    double blur = (strong ? 14 : 8) / wrapper->scaleX();
    wrapper->setFilters({Filter::blur(blur, blur, strong ? 2 : 1)});
  }
  sigCompleteLoad.dispatch(this);
}

void ItemIcon::setIconBrightness(double brightness) {
  if (!holdsPicture()) return;
  iconBrightness_ = brightness;
  auto colors = ColorMatrix::brightness(float(brightness));
  // The silhouette is multiplied in each time, so a change of brightness doesn't reveal a hidden
  // material.
  icon_->setColors(isSilhouette_ ? colors * ColorMatrix::silhouette(UiColor::TEXT_BROWN) : colors);
}

void ItemIcon::darkenIcon() {
  if (!holdsPicture()) return;
  // Without this, a load that ends later would go through `setIconBrightness` and undo the
  // darkening.
  willBlur_ = false;
  icon_->setColors(ColorMatrix::brightness(float(brightnessWhenDarken)));
}

Ref<Node> ItemIcon::addMark(const char* name, double x, double y, double scale) {
  return $(cellPart(name)).pos(x, y).scale(scale).addTo(this);
}

void ItemIcon::setNum(int num, bool allowZero) {
  if (itemInfo_.as<ItemInfoInternal>()) return;
  num_ = num;
  QString text = "×" + QString::number(num);
  bool shows = num > 0 || allowZero;
  // An existing field is hidden at 0 rather than removed; a new one is made only when there is
  // something to show.
  if (numText_) {
    numText_->setVisible(shows);
    numText_.as<CachedTextField>()->setValue(text);
  } else if (shows) {
    setText(text, numTextColor_);
  }
}

void ItemIcon::setText(const QString& text, unsigned color) {
  if (!numText_) {
    numText_ = addMark("CTFItemNum", 7 * scale(), 65 * scale(), scale());
    // A size chosen before there was a text is applied here; -1 means that none was chosen.
    if (fontSize_ != -1) setFontSize(fontSize_);
  }
  auto field = numText_.as<CachedTextField>();
  field->setVisible(true);
  field->setColor(color);
  field->setValue(text);
}

void ItemIcon::changeTextColor(unsigned color) {
  numTextColor_ = color;
  if (numText_) numText_.as<CachedTextField>()->setColor(color);
}

void ItemIcon::setFontSize(int size) {
  fontSize_ = size;
  if (!numText_) return;
  numText_.as<CachedTextField>()->setSize(size);
  // Moves the text up by half the growth: size 30 gives (30 - 24) / 2 = 3.
  numText_->setY(numText_->y() - (size - CountSize) / 2.);
}

void ItemIcon::attachStrip(const QString& text) {
  remove(strip_);
  auto strip = cellPart("item_icon_num_text");
  strip->find<Text>("tfValue")->setText(text);
  strip->setScale(scale());
  // Leaves a fifth of the strip's height below it: a strip 20 high in a cell of 100 starts at 76
  // and ends at 96.
  strip_ = $(strip).y(size_ - 1.2 * strip->height()).addTo(this);
}

void ItemIcon::attachInternalNum(int value) {
  attachStrip(DisplayStringUtil::shortJpNum(value));
}

void ItemIcon::attachDayNum(int value) {
  // Only the first strip shrinks the picture, for instance from 1.4 to 0.98; otherwise each new
  // value would shrink it further.
  if (!strip_ && holdsPicture()) $(icon_).scale(icon_->scaleX() * 0.7).y(icon_->y() - 10);
  attachStrip(QString::number(value) + "日");
}

void ItemIcon::setIsNew(bool isNew) {
  if (isNew && this->isNew()) return;
  // `setIsOsusume` uses the same `label_`, so the cell shows one of the two labels at a time, and
  // the later call replaces the earlier label.
  remove(label_);
  if (isNew) label_ = addMark("text_new", 16, 82);
}

void ItemIcon::setIsOsusume(bool isOsusume) {
  if (isOsusume && this->isOsusume()) return;
  remove(label_);
  if (isOsusume) label_ = addMark("text_osusume", 8, 82);
}

void ItemIcon::setIsWished(bool isWished) {
  if (!isWished) return remove(wished_);
  if (!wished_) wished_ = addMark("WishedIcon", 78, -8);
}

void ItemIcon::setChecked(bool checked) {
  if (!checked) return remove(check_);
  if (check_) return;
  check_ = $(Art::make("profile.svg#CheckSign")).name("CheckSign").pos(size_ - 34, -8).addTo(this);
}

void ItemIcon::attachBorderTextDeco() {
  if (!deco_) deco_ = addMark("border_text_deco", 10 * scale(), 10 * scale(), scale());
}

void ItemIcon::attachDisplayObject(const Ref<Node>& object, VAlign valign, HAlign halign,
                                   double offsetX, double offsetY) {
  object->setScale(scale());
  // The factor shares out the free space: an object 40 wide in a cell of 100 goes to 0, 30 or 60,
  // plus the offset.
  double across = halign == HAlign::LEFT ? 0 : halign == HAlign::CENTER ? 0.5 : 1;
  double down = valign == VAlign::TOP ? 0 : valign == VAlign::MIDDLE ? 0.5 : 1;
  object->setPosition((size_ - object->width()) * across + offsetX,
                      (size_ - object->height()) * down + offsetY);
  attached_ = addChild(object);
}

void ItemIcon::replaceItem(const Ref<ItemInfo>& info, const ItemIconOptions& options) {
  itemInfo_ = info;
  if (background_ && options.equipped != isEquipped_) showBackground(options.equipped);
  // These belong to the old item. The new, recommended, wished and checked marks stay until their
  // own setters change them.
  for (Ref<Node>* part : {&numText_, &strip_, &attached_, &deco_, &presentOnly_}) remove(*part);
  // Comes before `showPicture`, which overwrites `icon_` and would leave the old picture among the
  // children.
  removeItemIcon();
  showPicture(options);
}

void ItemIcon::removeItemIcon() {
  // A picture that has moved to another cell is only forgotten here. For one from a pool,
  // `dispose` does nothing, so it stays loaded for its next use.
  if (holdsPicture()) {
    removeChild(icon_);
    icon_->dispose();
  }
  icon_ = nullptr;
  isSilhouette_ = false;
}

void ItemIcon::soldOut() {
  removeItemIcon();
  icon_ = $(LoaderWrapper::createIcon("icon_soldout"))
              .pos(size_ / 2., size_ / 2.)
              .scale(1.4 * scale())
              .addTo(this);
}

void ItemIcon::lock(int level) {
  removeItemIcon();
  // `icon_` is now a plain drawing instead of a wrapper, and the next `removeItemIcon` takes it
  // away like any picture.
  icon_ = addMark("LockIcon", 0, 0, scale());
  find<Text>("tfLevel")->setText("LV" + QString::number(level));
}

void ItemIcon::onRemovedFromStage() {
  if (autoDispose) dispose();
  MSprite::onRemovedFromStage();
}

void ItemIcon::dispose() {
  if (holdsPicture()) {
    icon_->dispose();
    // The `dispose` of a pooled wrapper returns at once, so its colours and filters are reset here
    // for the next cell.
    icon_->setColors({});
    icon_->setFilters({});
  }
  icon_ = nullptr;
  MSprite::dispose();
}
