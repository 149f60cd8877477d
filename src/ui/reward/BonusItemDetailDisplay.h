#pragma once

#include "async/Future.h"
#include "model/Item.h"
#include "zel/display/MSprite.h"

class ItemInfo;
class ItemInfoCd;
class Loader;
class RecipeRewardDisplay;
class Text;
class TmButton;
class TransparentTouchButton;
class XSound;

struct BonusDetailOptions {
  bool autoCloseRecipeDisplay = false;  // it closes when the player comes back from the recipes
  bool hideMakeInfo = false;            // in their list
  Value subData = {};                   // the material, for room for one more of it
  double bgAlpha = 0.85;
  bool closeWithBgTouch = false;
};

/// Explains a reward over the darkened screen, each kind in its own way: recipes, a job, a CD that
/// plays, furniture as it looks, a stamp, one item or several. It removes itself when it is closed.
class BonusItemDetailDisplay : public MSprite {
 public:
  using Items = std::vector<Ref<Item>>;

  /// Completes when it has been closed. Without a container it stands above all screens.
  static Future<> show(const QString& title, const Ref<Item>& item,
                       const Ref<Container>& container = nullptr,
                       const BonusDetailOptions& options = {});

  BonusItemDetailDisplay(QString title, Items items, BonusDetailOptions options = {});
  ~BonusItemDetailDisplay() override;

  Signal<> sigClose;
  // It hides while a list that it has opened is in front.
  Signal<> sigTransitDetailScene, sigReturnFromDetailScene;

  /// Small things are shown larger.
  static double pictureScale(double height);

  /// The music of the room comes back.
  void dispose() override;

 protected:
  void setUp() override;
  virtual void showBonus(const Items& items);
  /// Its buttons take no touches, nor does the dark ground unless it is to stay.
  virtual void deactivate(bool withBg = true);
  virtual void activate();

  void writeCentred(const QString& text, double size, double y);

  Ref<Text> labelBonus, tfType;

 private:
  void showSingle(const Ref<Item>& item);
  void showRecipes(const Items& items);
  void showItemAndRecipes(const Items& items);
  void embed(const Ref<RecipeRewardDisplay>& recipes, const QString& title);
  void showOther(const BonusItem& bonus);
  void showItemWindow(const Ref<Item>& item, double offsetY = 0);
  void showMaterialDeco(int num);
  void showCd(const Ref<ItemInfoCd>& cd);
  void showPicture(const Ref<ItemInfo>& info);
  Ref<Node> addLoadingIcon();
  void describe(const ItemInfo& info);
  void close();

  QString title_;
  Items items_;
  BonusDetailOptions options_;
  Ref<TransparentTouchButton> bg_;
  Ref<TmButton> closeBtn_;
  Ref<RecipeRewardDisplay> recipes_;
  Ref<Loader> picture_;
  Ref<XSound> sound_;
};
