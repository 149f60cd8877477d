#pragma once

#include "scenes/select/wishlist/BatchWishlistScene.h"

/// What the views of the lists under a title have alike.
class TitledListParts : public BatchWishParts {
 public:
  using BatchWishParts::BatchWishParts;

  Part<Text> tfTitle{view_, "tfTitle"};
  Part<Text> tfSubText{view_, "tfSubText"};
  Part<TmButton> btnBatchAddWishlist{view_, "btnBatchAddWishlist"};
  Part<Text> tfType{view_, "info.tfType"};
  Part<Text> tfNum{view_, "info.tfNum"};
  Part<TmButton> btnAddWishlist{view_, "info.btnAddWishlist"};
  Part<TmButton> btnRemoveWishlist{view_, "info.btnRemoveWishlist"};
};

/// Items that another screen has put together, under its title. The player can wish for them.
class TitledItemListScene : public BatchWishlistScene {
 public:
  /// At the right of the title.
  void setSubText(const QString& text) {
    subText_ = text;
    if (!titled_) return;
    Text &title = *titled_->tfTitle, &sub = *titled_->tfSubText;
    sub.setText(text);
    double room = sub.x() + sub.style().width - title.x();
    title.set(&TextStyle::width, room - (text.isEmpty() ? 0 : sub.textWidth() + 16));
  }

  Ref<TmButton> executeBatchAddWishlistButton() const override {
    return titled_->btnBatchAddWishlist;
  }
  Ref<TmButton> executeBatchRemoveWishlistButton() const override { return nullptr; }

 protected:
  TitledItemListScene(ValueList datas, QString title)
      : BatchWishlistScene(std::move(datas)), title_(std::move(title)) {}

  /// After `initializeGrid`.
  void initializeList(TitledListParts& parts) {
    titled_ = &parts;
    parts.tfTitle->setText(title_);
    setSubText(subText_);
    initializeWishes(parts, parts.btnAddWishlist, parts.btnRemoveWishlist);
  }

 private:
  QString title_, subText_;
  TitledListParts* titled_ = nullptr;
};
